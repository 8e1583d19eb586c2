using Plumora.Engine;

namespace Plumora.Game.Quests;

/// <summary>Goes part of the camera's way sideways, as what is far off seems to.</summary>
public sealed class FollowsCamera : Component
{
    private float m_start;

    public float Share { get; set; } = 1;

    protected override void OnFirstRun() => m_start = Transform.LocalPosition.X;

    protected override void LateTick() => Transform.LocalPosition = Transform.LocalPosition with { X = m_start + Camera.Main.Transform.Position.X * Share };
}
