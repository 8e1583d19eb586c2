using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>The icon of a goal on its way to the strip above the board.</summary>
public sealed class FlyingLevelGoal : Component
{
    public Template? m_levelGoalEffect;
    public float m_scaleAtBegin = 0.5f;

    public void SetTarget(SceneObject target, Action? onComplete) => throw new NotImplementedException();
}
