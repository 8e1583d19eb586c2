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

    public void SetData(Mode mode, CampaignData campaignData, bool forceLockChallengePanel, GachaGiftItem[]? groupRewards) { }
}
