using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Level;

public sealed partial class PlayNextLevelButton
{
    private const float SecondsBefore = 0.5f;
    private const float GrowSeconds = 1;
    private const float HurriedGrowSeconds = 0.1f;

    /// <summary>The player sees for at least so long that something new begins.</summary>
    public int m_minimumEntryDelayMs = 2000;

    private Routine? m_entry;

    /// <summary>The player comes home from a won level: the next one's number arrives. A tap anywhere cuts it short.</summary>
    public IEnumerator CoPlayEntryEvent()
    {
        float end = World.Time.RealTime + m_minimumEntryDelayMs / 1000f;
        m_entry = PopupManager.Instance!.StartRoutine(Arrive());
        while (m_entry is { IsRunning: true } || World.Time.RealTime < end)
            yield return null;
        m_entry = null;
    }

    private IEnumerator Arrive()
    {
        EventManager.Connect(Events.ClickAnywhereOnScreen, OnClickAnywhere);
        try
        {
            while (IsAlive && !Object.IsActive)
                yield return null;
            if (!IsAlive)
                yield break;
            StopUpdatingView();
            if (!IslandEntryEvents.FastForwardTapped)
                yield return Wait.Seconds(SecondsBefore);
            Transform.SetScale(0);
            Object.ScaleTo(1, IslandEntryEvents.FastForwardTapped ? HurriedGrowSeconds : GrowSeconds).SetEase(Ease.OutBounce);
            StartUpdatingView();
            if (m_progressGain is not { } gain)
                yield break;
            gain.Play();
            if (!IslandEntryEvents.FastForwardTapped)
                yield return Wait.Seconds(gain.TotalDuration + (IslandMenus.Instance?.Navigation.AreaBar?.FillDuration ?? 0));
        }
        finally
        {
            EventManager.Disconnect(Events.ClickAnywhereOnScreen, OnClickAnywhere);
            // Whoever cuts it short before the number was there still gets to see it.
            if (IsAlive)
            {
                if (Object.IsActive)
                    StartUpdatingView();
                Enable();
            }
        }
    }

    private void OnClickAnywhere() => m_entry?.Stop();
}
