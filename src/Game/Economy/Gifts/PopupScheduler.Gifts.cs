using System.Collections;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.Island;

/// <summary>What the server has put aside for the player: for coming back, and for today.</summary>
public sealed partial class PopupScheduler
{
    private const int LevelsBeforeDailyRewards = 7;

    [ArrivalStep(150)]
    public IEnumerator WelcomeBack()
    {
        var inventory = Inventory.Instance!;
        PopupBase? gift = null;
        if (inventory.HasUnclaimedBundlesOfType(BundleSource.WelcomeBack))
            gift = Popups.GetPopup<PopupWelcomeBack>();
        else if (inventory.HasUnclaimedBundlesOfType(BundleSource.DailyReward) && GameProgress.Instance!.LastLevelIndex > LevelsBeforeDailyRewards && Hatch.IsOnline)
            gift = Popups.GetPopup<PopupDailyReward>();
        if (gift == null)
        {
            yield return false;
            yield break;
        }

        gift.Open();
        yield return gift.UntilClosed();
        yield return true;
    }
}
