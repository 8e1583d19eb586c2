using Plumora.Game.App;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.Level;

/// <summary>The ways on: moves for gems, for nothing in the first levels, or for a video.</summary>
public sealed partial class PopupOutOfTurns
{
    private const string EntryPoint = "level_movesplus5";

    private int Price => m_extraTurnsInfo?.priceHardCoins ?? GameConfig.PriceOfExtraTurns;

    public void OnGetMoreTurns()
    {
        if (ActionInProgress)
            return;
        ActionInProgress = true;
        if (m_isFreeMode)
        {
            Sounds.ButtonPress();
            TellUse(0);
            RestartWithMoreTurns(applyOperation: true);
            return;
        }

        AudioWrapper.Instance.PostEvent(m_audioEventOnBuyMoreMoves);
        AudioWrapper.Instance.PostEvent(m_audioEventOnBuyMoreMovesMusic);
        int price = Price;
        void Buy()
        {
            TellUse(price);
            RestartWithMoreTurns(applyOperation: true);
        }

        bool isPiggyBank = MiniEventManager.Instance is { IsPiggyBankRunning: true };
        if (isPiggyBank)
            PopupPiggyBankNotEnoughGem.OfferToBuyGemsIfNecessary(EntryPoint, price, Buy, OnOnlyStoreAnswered);
        else
            PopupShop.OfferToBuyGemsIfNecessary(EntryPoint, price, Buy, OnOnlyStoreAnswered);
        void LetPlayerChoose() => ActionInProgress = false;
        PopupManager.Instance!.StartRoutine(
            isPiggyBank ? PopupPiggyBankNotEnoughGem.WaitForShopClosed(LetPlayerChoose) : PopupShop.WaitForShopClosed(LetPlayerChoose));
    }

    public void OnGetMoreMovesWithAds()
    {
        if (ActionInProgress || Hatch.Services is not { } services)
            return;
        ActionInProgress = true;
        Sounds.ButtonPress();
        GameManager.Instance?.AllowRebooting = false;
        services.ShowVideoForReward(HatchServices.PlacementVideoRewardExtraTurns, () =>
        {
            GameManager.Instance?.AllowRebooting = true;
            RestartWithMoreTurnsFromAds();
        }, () =>
        {
            GameManager.Instance?.AllowRebooting = true;
            ActionInProgress = false;
            Log.Error("PopupOutOfTurns :: OnGetMoreMovesWithAds :: onFail");
            m_mode = Mode.Buy;
            UpdateView();
        });
    }

    /// <summary>Goes on with the offered moves. Whoever has paid for them otherwise applies no operation.</summary>
    public void RestartWithMoreTurns(bool applyOperation)
    {
        ActionInProgress = false;
        if (applyOperation && Inventory.Instance is { } inventory)
        {
            if (!inventory.Succeeds(new Inventory.OperationExtraTurns(m_isFreeMode ? 0 : Price)))
                return;
            StatusBar?.UpdateWithoutAnimation(forceUpdate: true);
        }

        m_isFreeMode = false;
        GoOn(m_onRestartWithMoreTurns);
    }

    public void RestartWithMoreTurnsFromAds()
    {
        ActionInProgress = false;
        GoOn(m_onRestartWithMoreTurnsFromAds);
    }

    private void GoOn(Action? onClosed)
    {
        Close(onClosed);
        ForgetWays();
        UserAcquisitionDataManager.Instance?.UpdateReviveCount();
    }

    private void ForgetWays() => m_onRestartWithMoreTurns = m_onRestartWithMoreTurnsFromAds = m_onGiveUp = m_onKeepPlaying = null;

    /// <summary>The gems are paid for, but the game's server doesn't know yet. The way out stays open.</summary>
    private void OnOnlyStoreAnswered()
    {
        Log.Error("PopupOutOfTurns :: IAP complete but server request failed - give turns for free");
        m_buyButton.Object.SetActive(true);
        m_videoButton.Object.SetActive(m_mode == Mode.WatchAds);
    }

    private static void TellUse(int gems)
    {
        GameAnalytics.CurrencyUse(new GameAnalytics.CurrencyUseParameters
        {
            currency = GameAnalytics.CurrencyType.Hard, amountCur = gems, amountItem = 1,
            action = EntryPoint, actionSub1 = "level_boost", actionSub2 = EntryPoint,
        });
        GameAnalytics.LogSingularAppEvent(GameAnalytics.SingularAppEvent.UseMoreMoves);
    }
}
