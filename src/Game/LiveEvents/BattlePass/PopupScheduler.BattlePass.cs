using System.Collections;
using System.Globalization;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Island;

public sealed partial class PopupScheduler
{
    /// <summary>What the last season's pass still held. It has the name that it had; the next one may run already.</summary>
    [ArrivalStep(105)]
    public IEnumerator BattlePassEnd()
    {
        bool wasThemed = Inventory.Instance!.GetFirstUnclaimedBundleOfType(BundleSource.BattlePass)?.sourceData.ContainsKey(nameof(MiniEventInfo.isThemed)) == true;
        return ClaimLeftOver(BundleSource.BattlePass, GameData.GetBattlePassTitleId(wasThemed), "battlepass_after_ended");
    }

    /// <summary>The premium pass, once in a season, and once more when a doubler comes with it. Newcomers come to know the game first.</summary>
    [ArrivalStep(400)]
    public IEnumerator BattlePassOffer()
    {
        var offer = OfferConfig.Instance?.GetOfferByProductIdAndType(BattlePassLogic.Running?.PremiumProductId, OfferConfig.OfferType.BattlePass);
        if (BattlePassLogic.Running is not { PremiumUnlocked: false } logic || GameProgress.Instance!.LastLevelIndex < offer?.minimumLevelCompleted || !IsNewPass(logic)
            || offer == null || Popups.GetPopup<PopupBattlePassOffer>() is not { } popup)
        {
            yield return false;
            yield break;
        }

        popup.Open(offer);
        yield return popup.UntilClosed();
        yield return true;
    }

    /// <summary>Notes that it was told, also when there is nothing to sell.</summary>
    private static bool IsNewPass(BattlePassLogic logic)
    {
        string start = logic.StartTime.ToString(CultureInfo.InvariantCulture);
        var progress = GameProgress.Instance!;
        bool isMidSeason = logic.MidSeasonBoostAvailable;
        if ((isMidSeason ? progress.LastBattlePassMidSeasonStartTime : progress.LastBattlePassStartTime) == start)
            return false;
        if (isMidSeason)
            progress.LastBattlePassMidSeasonStartTime = start;
        else
            progress.LastBattlePassStartTime = start;
        return true;
    }
}
