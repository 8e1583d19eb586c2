using srv;

namespace Plumora.Game.Quests;

/// <summary>
/// What the last quest that the player has finished left to be shown at home. It lasts no longer than the run: the gifts themselves are
/// the player's already.
/// </summary>
internal abstract class FinishedQuest
{
    public CompleteLevelsQuest? Quest { get; set; }

    /// <summary>What its campaign gave for all of them together.</summary>
    public GachaGiftItem[]? GroupRewards { get; set; }

    /// <summary>Nothing can be told of it once its campaign is over, and least of all in the next one.</summary>
    public void ForgetUnlessOf(CampaignData? campaign)
    {
        if (Quest != null && Quest.groupId != campaign?.id)
            Forget();
    }

    public void Forget()
    {
        Quest = null;
        GroupRewards = null;
    }
}
