using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Quests;

/// <summary>Counts down to the next season or off-season, and fetches it once it begins.</summary>
public sealed class SeasonUpcomingTimer : Component
{
    /// <summary>Whatever comes next, not only what <see cref="m_upcomingType"/> names.</summary>
    public bool m_anyType;

    public QuestManager.UpcomingType m_upcomingType;

    /// <summary>The server has been asked; whether it has answered, or what, makes no difference.</summary>
    public Action? m_onCountdown;

    private Label? m_countdownText;
    private Routine? m_coUpdate;
    private bool m_triggered;

    protected override void OnCreate() => m_countdownText = Object.GetBelow<Label>(includeHidden: true);

    /// <summary>It goes on while the button is hidden, since the beginning mustn't be missed.</summary>
    protected override void OnFirstRun() => m_coUpdate = PopupManager.Instance?.StartRoutine(CoUpdate());

    protected override void OnDestroyed() => m_coUpdate?.Stop();

    private IEnumerator CoUpdate()
    {
        while (IsAlive)
        {
            if (Object.IsActive && QuestManager.Instance is { } quests)
                Show(quests);
            yield return Wait.RealSeconds(1);
        }
    }

    private void Show(QuestManager quests)
    {
        var upcoming = quests.WhatIsUpcoming();
        if (upcoming == QuestManager.UpcomingType.Nothing || upcoming != m_upcomingType && !m_anyType)
        {
            m_countdownText?.SetText("");
            return;
        }

        var left = quests.TimeOfUpcomingEvent(upcoming) - GameProgress.Instance!.ServerUtcNow;
        if (!m_triggered && left.TotalSeconds <= 1)
        {
            m_triggered = true;
            GameClient.Instance?.PlayerStatus((_, _) => m_onCountdown?.Invoke(), false, "UpcomingTimer");
        }

        m_countdownText?.SetText(() => left < TimeSpan.Zero ? "0" : TimeUtils.TimeLeftToString(left));
    }
}
