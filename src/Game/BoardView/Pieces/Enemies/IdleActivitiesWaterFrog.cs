namespace Plumora.Game.BoardView;

/// <summary>At home in water, so nothing there keeps it from its pastimes.</summary>
public sealed class IdleActivitiesWaterFrog : IdleActivitiesController
{
    public override bool IsForcedToIdle() => m_animIdleActivity.Length == 0;
}
