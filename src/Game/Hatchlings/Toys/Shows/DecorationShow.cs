using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>
/// What a decoration does with the hatchling that uses it. Whatever happens to the decoration, the hatchling gets its life back in the
/// end.
/// </summary>
public abstract class DecorationShow : Component
{
    protected Decoration m_deco = null!;
    protected HatchlingBT? m_hatchling;

    /// <summary>Somebody is held by it now.</summary>
    public bool IsBusy => m_hatchling != null;

    protected override void OnCreate() => m_deco = Get<Decoration>()!;

    protected override void OnFirstRun()
    {
        EventManager.ConnectFor<GameEvent>(this, HandleGameEvent);
        EventManager.ConnectFor<DecorationDestroyedEvent>(this, HandleDecoDestroyed);
    }

    /// <summary>Hidden or removed in the middle of it.</summary>
    protected override void OnDisabled()
    {
        if (!IsBusy)
            return;
        Break();
        Complete();
    }

    protected abstract void StartShow(HatchlingBT hatchling);

    /// <summary>Puts everything back at once.</summary>
    protected abstract void Break();

    protected virtual void HandleAbort() { }

    protected void Complete()
    {
        var hatchling = m_hatchling;
        m_hatchling = null;
        if (hatchling is { IsAlive: true })
            hatchling.UseDecorationComplete(m_deco);
    }

    private void HandleGameEvent(GameEvent happened)
    {
        switch (happened.type)
        {
            case GameEventTypes.DecoUsed when happened.target == Object && happened.sender?.Get<HatchlingBT>() is { } hatchling:
                m_hatchling = hatchling;
                StartShow(hatchling);
                break;
            case GameEventTypes.DecoUseAbort when IsBusy && (happened.target == null || happened.target == Object):
                HandleAbort();
                break;
        }
    }

    private void HandleDecoDestroyed(DecorationDestroyedEvent destroyed)
    {
        if (destroyed.decoration == m_deco && m_hatchling is { IsAlive: true } hatchling && hatchling.Object.IsBelow(m_deco.Object))
            hatchling.DetachFromParent();
    }
}
