using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>A seat on which a hatchling plays an animation for as long as it sits there.</summary>
public sealed class DecoJumpHatchlingAnimation : Component
{
    public string m_animation = "";
    public int m_loopCount = 1;
    public Decoration m_deco = null!;

    private HatchlingBT? m_hatchling;
    private Routine? m_coro;

    protected override void OnFirstRun()
    {
        EventManager.ConnectFor<GameEvent>(this, HandleGameEvent);
        EventManager.ConnectFor<DecorationDestroyedEvent>(this, HandleDecoDestroyed);
    }

    protected override void OnEnabled() => Log.Info("DecoJumpHatchlingAnimation enabled: " + Name);

    protected override void OnDisabled() => Log.Info("DecoJumpHatchlingAnimation disabled: " + Name);

    private void HandleGameEvent(GameEvent happened)
    {
        if (happened.type == GameEventTypes.HatchlingJumpedOn && happened.target == Object)
        {
            m_hatchling = happened.sender?.Get<HatchlingBT>();
            m_coro?.Stop();
            m_coro = m_hatchling == null ? null : StartRoutine(StartCutscene(m_hatchling));
        }
        else if (happened.type == GameEventTypes.HatchlingJumpedOff && (happened.target == null || happened.target == Object))
        {
            m_coro?.Stop();
            m_coro = null;
            m_hatchling = null;
        }
    }

    private IEnumerator StartCutscene(HatchlingBT hatchling)
    {
        if (m_animation.Length == 0 || m_loopCount < 1)
            yield break;
        if (hatchling.SkelAnim.PlayWithLaugh(m_animation, loop: true) is { } entry)
            yield return Wait.Until(() => entry.IsComplete || entry.IsEnded);
        m_deco.AllowDragging = true;
    }

    private void HandleDecoDestroyed(DecorationDestroyedEvent destroyed)
    {
        if (destroyed.decoration == m_deco && m_hatchling is { IsAlive: true } hatchling && hatchling.Object.IsBelow(m_deco.Object))
            hatchling.DetachFromParent();
    }
}
