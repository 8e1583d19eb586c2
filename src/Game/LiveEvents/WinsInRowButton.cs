using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.LiveEvents;

/// <summary>Base of the buttons that count wins in a row. After a win the number stands as it was until the gain has flown in.</summary>
public abstract class WinsInRowButton : EventButton
{
    /// <summary>At the start of the last level, and now; none while the event doesn't run.</summary>
    protected abstract (int Last, int Now)? Streak { get; }

    /// <summary>Sent when the streak has changed.</summary>
    protected abstract Events Updated { get; }

    protected virtual int GainOfWin => 1;

    private bool HasGrown => Streak is { } streak && streak.Last < streak.Now;

    /// <summary>For <see cref="IslandButton.Arrival"/>.</summary>
    public static IEnumerator? Arrive(SceneObject button) => button.Get<WinsInRowButton>()!.Arrive();

    protected abstract void Show(int streak);

    protected override void OnFirstRun()
    {
        if (IsComingHomeFromWin && HasGrown)
            Show(Streak!.Value.Last);
        else
            ShowNow();
        EventManager.ConnectFor(this, Updated, ShowNow);
    }

    private IEnumerator? Arrive()
    {
        if (IslandEntryEvents.HasCameFromWonLevel && HasGrown)
            return CoPlayEntryEvent();
        ShowNow();
        return null;
    }

    private IEnumerator CoPlayEntryEvent()
    {
        yield return CoShowGain(GainOfWin);
        ShowNow();
    }

    private void ShowNow()
    {
        if (Streak is { } streak)
            Show(streak.Now);
    }
}
