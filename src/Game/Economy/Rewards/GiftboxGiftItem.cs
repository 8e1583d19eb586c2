using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Economy;

/// <summary>One gift as it comes out of a gift box.</summary>
public sealed class GiftboxGiftItem : Component
{
    public SceneObject m_giftItemGraphicsRoot = null!;
    public Picture m_giftItemIcon = null!;
    public Label m_giftItemTextLabel = null!;

    public Vector3 GiftItemGraphicsScale
    {
        get => m_giftItemGraphicsRoot.Transform.LocalScale;
        set => m_giftItemGraphicsRoot.Transform.LocalScale = value;
    }

    public Sprite? Icon
    {
        get => m_giftItemIcon.Sprite;
        set => m_giftItemIcon.Sprite = value;
    }

    public string Text
    {
        get => m_giftItemTextLabel.Text;
        set => m_giftItemTextLabel.Text = value;
    }

    public Vector2 TextLabelAnchoredPosition
    {
        get => m_giftItemTextLabel.Rect.AnchoredPosition;
        set => m_giftItemTextLabel.Rect.AnchoredPosition = value;
    }
}
