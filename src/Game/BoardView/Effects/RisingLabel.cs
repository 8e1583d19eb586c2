using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>Pops up and drifts away upwards, for points that a piece gives.</summary>
public sealed class RisingLabel : Component
{
    public SceneObject? m_moved;

    protected override void OnFirstRun()
    {
        if (m_moved is not { } moved)
            return;
        moved.Transform.SetScale(0.3f);
        moved.ScaleTo(1, 0.25f).SetEase(Ease.OutBack);
        moved.MoveLocal(moved.Transform.LocalPosition + new Vector3(0, 0.8f, 0), 0.6f).SetEase(Ease.OutQuad);
    }
}
