using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

/// <summary>A league's badge with its name, as the list of all leagues shows it.</summary>
public sealed partial class LeagueItem : Component
{
    private static readonly Color s_locked = Color.Black.WithAlpha(0.7f);

    private string m_forcedState = "";

    public enum Mode
    {
        Locked = 0,
        Unlocked = 1,
        Active = 2,
        Promoting = 3,
        Demoting = 4,
    }

    public void SetData(LeagueData data)
    {
        m_icon.Sprite = Pictures.Get(data.icon);
        m_name.SetText(data.title);
    }

    public void SetMode(Mode mode)
    {
        string? trigger = mode switch
        {
            Mode.Locked => "ForceLocked",
            Mode.Unlocked => "ForceInactive",
            Mode.Active => "ForceActive",
            Mode.Promoting => "ForcePromoted",
            Mode.Demoting => "ForceDemoted",
            _ => null,
        };
        if (trigger == null)
        {
            Log.Error("LeagueItem :: SetMode :: unknown mode " + mode);
            return;
        }

        m_forcedState = trigger;
        m_name.Color = mode == Mode.Locked ? s_locked : Color.White;
        if (m_hasRun)
            m_animator.SetTrigger(trigger);
    }

    public IEnumerator CoActivate() => CoReach("Activate", "Active");

    public IEnumerator CoDeactivate() => CoReach("Deactivate", "Inactive");

    public IEnumerator CoLock()
    {
        m_name.ColorTo(s_locked, 1);
        return CoReach("Lock", "Locked");
    }

    public IEnumerator CoUnlock()
    {
        m_name.ColorTo(Color.White, 1);
        return CoReach("Unlock", "Inactive");
    }

    protected override void OnFirstRun()
    {
        m_hasRun = true;
        if (m_forcedState.Length > 0)
            m_animator.SetTrigger(m_forcedState);
    }

    private IEnumerator CoReach(string trigger, string state)
    {
        // A badge that is on its way to where it was already would count as there.
        m_animator.SetTrigger(trigger);
        yield return null;
        while (m_animator.GetState() != state)
            yield return null;
    }
}
