using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>Gives way below whoever jumps on it.</summary>
public sealed class BouncySkin : Component
{
    private const float Depth = 0.16f;

    private HatchlingBT? m_jumper;
    private Vector3 m_place;

    public SceneObject Skin { get; init; } = null!;
    public SceneObject Seat { get; init; } = null!;

    protected override void OnFirstRun()
    {
        m_place = Skin.Transform.LocalPosition;
        EventManager.ConnectFor<GameEvent>(this, HandleGameEvent);
    }

    protected override void LateTick()
    {
        if (m_jumper is not { IsAlive: true } jumper)
            return;
        // It touches down at both ends of each pass.
        float part = jumper.SkelAnim.GetCurrent(0) is { Length: > 0 } jump ? jump.Time / jump.Length % 1 : 0.5f;
        float dent = Math.Max(0, 1 - 5 * Math.Min(part, 1 - part));
        Skin.Transform.LocalPosition = m_place - new Vector3(0, Depth * dent, 0);
        Skin.Transform.LocalScale = new Vector3(1 - 0.05f * dent, 1 + 0.3f * dent, 1);
    }

    private void HandleGameEvent(GameEvent happened)
    {
        if (happened.target != Seat)
            return;
        if (happened.type == GameEventTypes.HatchlingJumpedOn)
            m_jumper = happened.sender?.Get<HatchlingBT>();
        else if (happened.type == GameEventTypes.HatchlingJumpedOff)
            m_jumper = null;
    }
}
