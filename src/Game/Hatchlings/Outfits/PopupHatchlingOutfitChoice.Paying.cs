using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game.Hatchlings;

/// <summary>Whatever is paid for outfits.</summary>
public partial class PopupHatchlingOutfitChoice
{
    private const string Conversion = "currency_conversion", Reason = "outfit_craft";

    private InputHold? m_touches;

    /// <summary>Nobody touches anything until the server has answered.</summary>
    private void AskServer(
        Action<string, Action<GameRequestError, GachaTokenConsumeResponse?>> ask, string outfitId, Action onAccepted, Action onRejected)
    {
        WaitForServer(true);
        ask(outfitId, (error, _) =>
        {
            WaitForServer(false);
            if (error != GameRequestError.NoError)
            {
                PopupManager.Instance!.GetPopup<PopupGenericError>()?.Open(
                    "TID_LEAGUES_LEADERBOARD_NETWORK_ERROR", "TID_TITLE_NETWORK_ERROR", showCustomerId: true);
                onRejected();
                return;
            }

            AudioWrapper.Instance.PostEvent("ui_buyitem");
            onAccepted();
        });
    }

    private void WaitForServer(bool isWaiting)
    {
        m_loadingSpinner.SetActive(isWaiting);
        m_touches?.Dispose();
        m_touches = isWaiting ? new InputHold() : null;
    }

    /// <summary>The outfit is not made with it: the player sees the new price tags first, and taps again.</summary>
    private void OfferCoins(int missing)
    {
        int perGem = Math.Max(GameConfig.BirdCoinsPerGems, 1);
        int gems = (missing + perGem - 1) / perGem;
        IsBusy = true;
        PopupManager.Instance!.GetPopup<PopupBuyCoinsWithGems>()!.Open("outfit_choice", missing, gems, () =>
        {
            IsBusy = false;
            BuyCoins(missing, gems);
        }, () => IsBusy = false);
    }

    private void BuyCoins(int coins, int gems)
    {
        var payment = new Inventory.OperationWithdrawMoney(Inventory.ItemTypes.HardCoin, gems, Conversion);
        Inventory.Instance!.ApplyOperation(payment);
        if (payment.Result != Inventory.OperationResult.Succeed)
            return;
        Inventory.Instance.ApplyOperation(new Inventory.OperationAddItem(Inventory.ItemTypes.BirdCoin, "", coins));
        GameAnalytics.CurrencyUse(new GameAnalytics.CurrencyUseParameters
        {
            currency = GameAnalytics.CurrencyType.Hard, amountCur = gems, amountItem = coins, action = Conversion, actionSub1 = Reason,
        });
        GameAnalytics.CurrencyGain(new GameAnalytics.CurrencyGainParams
        {
            type = GameAnalytics.CurrencyType.Soft, amount = coins, action = Conversion, actionSub1 = Reason,
        });
        WaitForServer(true);
        GameClient.Instance!.PlayerStatus((_, _) =>
        {
            WaitForServer(false);
            SetupOutfits();
        }, false, Reason);
    }

    private static void LogOutfit(string outfitId, OutfitPrice price, string use, string gain)
    {
        Tell(GameAnalytics.CurrencyType.CraftingToken, price.Linear);
        Tell(GameAnalytics.CurrencyType.CraftingEventToken, price.Season);
        Tell(GameAnalytics.CurrencyType.Soft, price.Gold);
        GameAnalytics.ItemGain(new GameAnalytics.ItemGainParams { amount = 1, action = gain, actionSub1 = "outfit", actionSub2 = outfitId });

        void Tell(GameAnalytics.CurrencyType currency, int amount)
        {
            if (amount > 0)
            {
                GameAnalytics.CurrencyUse(new GameAnalytics.CurrencyUseParameters
                {
                    currency = currency, amountCur = amount, amountItem = 1, action = use, actionSub1 = use, actionSub2 = outfitId,
                });
            }
        }
    }
}
