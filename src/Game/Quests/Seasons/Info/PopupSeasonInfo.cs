using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using srv;

namespace Plumora.Game.Quests;

/// <summary>The screen of the running campaign: its quests one below the other, and who and what waits at their end.</summary>
public sealed partial class PopupSeasonInfo : PopupBase
{
    /// <summary>It goes and comes back in the middle of something, and stays as it is meanwhile.</summary>
    public bool m_isStateFrozen;

    private Mode m_mode = Mode.Idle;
    private bool m_isChallengePanelLocked;

    public enum Style
    {
        Season = 0,
        HatchlingOffSeason = 1,
    }

    public enum Mode
    {
        /// <summary>Shows what the quest that was just won has changed.</summary>
        PlayProgress = 0,
        Idle = 1,
    }

    /// <summary>Prepares the screen for <see cref="PopupBase.Open()"/>.</summary>
    public void SetData(Mode mode, CampaignData campaignData, bool forceLockChallengePanel, GachaGiftItem[]? groupRewards)
    {
        m_isStateFrozen = false;
        m_mode = mode;
        m_isChallengePanelLocked = forceLockChallengePanel;
    }

    public IEnumerator CoUnlockBonusMode()
    {
        yield return Wait.Seconds(0.5f);
    }
}
