using System.Collections;
using Plumora.Game.Framework;
using srv;

namespace Plumora.Game.Quests;

/// <summary>The screen of the current campaign.</summary>
public sealed partial class PopupSeasonInfo : PopupBase
{
    public enum Mode
    {
        PlayProgress = 0,
        Idle = 1,
    }

    /// <summary>It keeps its entries while it is closed and opened again, and nothing else may come in between.</summary>
    public bool m_isStateFrozen;

    public void SetData(Mode mode, CampaignData campaignData, bool forceLockChallengePanel, GachaGiftItem[]? groupRewards) { }

    /// <summary>The challenge panel opens in front of the player.</summary>
    public IEnumerator CoUnlockBonusMode()
    {
        yield break;
    }
}
