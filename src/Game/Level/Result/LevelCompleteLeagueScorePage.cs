using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;

namespace Plumora.Game.Level;

/// <summary>The feathers of a level, and which of them a streak has brought.</summary>
public sealed class LevelCompleteLeagueScorePage : LevelCompleteScorePageItemUI
{
    private Label m_streakFeathers = null!;
    private Label m_streakText = null!;
    private SceneObject m_doubleScoreIcon = null!;

    public void Dress()
    {
        Dress("TID_LEAGUE_REWARD", hasCoin: false, hasFeather: true);
        // On the birds' own feathers: those of a streak aren't doubled.
        m_doubleScoreIcon = TextFeather!.Object.Parent!.AddPicture("Double", "icons/micro_mission_boost2").Anchor(0, 0.5f).Sized(64, 64).At(14, 30).Hidden().Object;
        m_streakFeathers = AddItem("icons/campaign_token");
        // A little higher than on other pages, so that these words have room below their number.
        Items.Span(0, 0, 1, 1, 20, 18, 20, 64);
        m_streakText = m_streakFeathers.Object.Parent!.AddLabel("Streak", "", 30, Kit.SoftBrown).Anchor(0.5f, 0).Sized(300, 40).At(0, 0);
    }

    public void SetStreakScore(int streakTokens)
    {
        bool isShown = MiniEventManager.Instance is { IsStreakRunning: true } && GameManager.Instance is { m_currentStreakBenefit: not null } && streakTokens > 0;
        m_streakFeathers.Object.Parent!.SetActive(isShown);
        if (!isShown)
            return;
        m_streakFeathers.Text = "+" + streakTokens.ToString(System.Globalization.CultureInfo.InvariantCulture);
        int streak = GameManager.Instance!.CurrentStreak;
        m_streakText.Text = streak == 0
            ? Localizer.Localize("TID_STREAK_STARTING_BONUS") : StringUtils.Format(Localizer.Localize("TID_STREAK_NUMBER"), streak);
    }

    public void ShowDoubleScoreIcon(bool isShown) => m_doubleScoreIcon.SetActive(isShown);
}
