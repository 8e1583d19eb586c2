using System.Collections;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>Outfits are improved, up to three times as fine.</summary>
public partial class PopupHatchlingOutfitChoice
{
    public void OnLevelUpOutfitClicked(OutfitInfo outfit) => StartRoutine(CoOnLevelUpOutfitClicked(outfit));

    /// <summary>-1 when there is nothing above its level.</summary>
    public void GetOutfitLevelUpPrice(OutfitInfo outfit, out int priceLinear, out int priceGold) =>
        PopupHatchlingCollection.GetOutfitLevelUpPrice(outfit, out priceLinear, out priceGold);

    public void LevelUpOutfit(string outfitToBuy, int priceLinear, int priceSeason, int priceGold, Action onAccepted, Action onRejected)
    {
        var price = new OutfitPrice(priceLinear, priceSeason, priceGold);
        if (!IsPayable(price) || Inventory.Instance!.GetOutfitItem(outfitToBuy) == null)
        {
            onRejected();
            return;
        }

        AskServer(GameClient.Instance!.LevelUpOutfit, outfitToBuy, () =>
        {
            LogOutfit(outfitToBuy, price, "levelup_outfit", "level_up");
            EventManager.SendSimpleEvent(Events.NewOutfitGained);
            onAccepted();
        }, onRejected);
    }

    private IEnumerator CoOnLevelUpOutfitClicked(OutfitInfo outfit)
    {
        GetOutfitLevelUpPrice(outfit, out int tokens, out int coins);
        if (IsBusy)
            yield break;
        AudioWrapper.Instance.PostEvent("ui_select");
        var price = new OutfitPrice(tokens, 0, coins);
        if (!CheckFunds(outfit, price))
            yield break;

        bool isConfirmed = false;
        var question = PopupManager.Instance!.GetPopup<PopupOutfitUpgradeConfirmation>()!;
        question.OnConfirmed = () => isConfirmed = true;
        question.SetData(price.Linear, price.Gold, HatchlingSeedManager.StaticGetOutFitLevelFromOutfitID(outfit.outfitId) + 1);
        question.ShowOutfit(Hatchling, outfit.outfitId);
        question.Open();
        while (PopupManager.Instance.IsPopupOpenOrOpening<PopupOutfitUpgradeConfirmation>())
            yield return null;
        if (!isConfirmed || IsBusy)
            yield break;

        IsBusy = true;
        m_counters = StatusBar.HoldCounters();
        LevelUpOutfit(outfit.outfitId, price.Linear, price.Season, price.Gold, () => Celebrate(outfit, price, isLevelUp: true), GiveUp);
    }
}
