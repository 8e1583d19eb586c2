using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>An item of a score that comes in two sizes.</summary>
public sealed class ScoreItemUI : Component
{
    public UIRect m_itemRoot = null!;
    public UIRect m_ContainerParent = null!;
    public UIRect m_bgItem = null!;
    public SceneObject m_itemContainer = null!;
    public Vector2 normalSizeDelta;
    public Vector2 smallSizeDelta;
    public float scaleSmallSize;

    public void SetNormalSize() => SetSize(normalSizeDelta, 1);

    public void SetSmallSize() => SetSize(smallSizeDelta, scaleSmallSize);

    private void SetSize(Vector2 size, float scale)
    {
        m_itemRoot.SizeDelta = m_ContainerParent.SizeDelta = size;
        m_itemContainer.Transform.SetScale(scale);
        m_bgItem.SizeDelta = 2 * size;
    }
}
