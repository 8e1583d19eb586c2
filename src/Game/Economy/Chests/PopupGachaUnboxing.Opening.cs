using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Island;
using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Economy;

/// <summary>The road of one chest: agreed on, consumed, revealed, and the table set again.</summary>
public sealed partial class PopupGachaUnboxing
{
    private const float BeforeOpening = 0.5f;
    private const string SeasonalPrefix = "sn";

    private GachaBox m_gachaToUnbox = null!;
    private CounterHold? m_counters;

    public void UnboxGachaForVideoReward() => UnboxGacha(m_gachas[Basic], wasRewardVideo: true);

    /// <summary>What costs nothing begins at once; for anything else the money has to be there first.</summary>
    public void UnboxGacha(GachaBox box, bool wasRewardVideo)
    {
        var type = box.GachaType;
        var price = GameConfig.GetGachaPrice(type);
        if (IsUnboxingInProgress || !IsOpened || DisableGachasExceptFree && price?.coinsType != ItemTypes.BirdCoin)
            return;
        if (ShowArrived())
            return;
        m_gachaToUnbox = box;
        var inventory = Inventory.Instance!;
        if (inventory.GetGachaTokens(type) > 0)
            OnReadyToConsumeGacha(type, 1, wasRewardVideo);
        else if (wasRewardVideo || box.IsFree)
            OnReadyToConsumeGacha(ItemTypes.BirdCoin, 0, wasRewardVideo);
        else if (price is { coinsType: ItemTypes.BirdCoin })
            PayCoins(price.count, price.count - inventory.GetBirdCoins());
        else if (price is { coinsType: ItemTypes.HardCoin })
            PopupShop.OfferToBuyGemsIfNecessary("unbox_gacha", price.count, () => Pay(ItemTypes.HardCoin, price.count));
    }

    /// <summary>A chest whose answer got lost was paid for, and the player owns what was in it. Before another one, it is shown.</summary>
    private bool ShowArrived()
    {
        foreach (var box in m_gachas)
        {
            if (Till.TakeDelivery(box.GachaType.ToString()) is not { } gifts)
                continue;
            m_gachaToUnbox = box;
            Begin();
            Object.Delay(BeforeOpening, () =>
            {
                PopupManager.Instance!.ChestUnboxer.PrepareForUnboxing(box.CurrentChestSkin, ChestUnboxer.ChestSkeleton.Main);
                StartRoutine(CoUnboxing(GameRequestError.NoError, new GachaTokenConsumeResponse { giftItems = gifts }, wasRewardVideo: false));
            });
            return true;
        }

        return false;
    }

    private void PayCoins(int price, int missing)
    {
        if (missing <= 0)
        {
            Pay(ItemTypes.BirdCoin, price);
            return;
        }

        int gems = (missing + GameConfig.BirdCoinsPerGems - 1) / GameConfig.BirdCoinsPerGems;
        PopupManager.Instance!.GetPopup<PopupBuyCoinsWithGems>()?.Open("gacha", missing, gems, () =>
        {
            if (IsUnboxingInProgress)
                return;
            StatusBar.ForceAddGemsCount(-gems);
            StatusBar.ForceAddCoinsCount(missing - price);
            GameAnalytics.CurrencyUse(new GameAnalytics.CurrencyUseParameters
            {
                currency = GameAnalytics.CurrencyType.Hard, amountCur = gems, amountItem = missing, action = "currency_conversion", actionSub1 = "gacha1",
            });
            GameAnalytics.CurrencyGain(new GameAnalytics.CurrencyGainParams
            {
                type = GameAnalytics.CurrencyType.Soft, amount = missing, action = "currency_conversion", actionSub1 = "gacha1",
            });
            OnReadyToConsumeGacha(ItemTypes.BirdCoin, price, wasRewardVideo: false);
        }, null);
    }

    /// <summary>The counter shows the price before the inventory has paid it.</summary>
    private void Pay(ItemTypes currency, int price)
    {
        if (IsUnboxingInProgress)
            return;
        if (currency == ItemTypes.HardCoin)
            StatusBar.ForceAddGemsCount(-price);
        else
            StatusBar.ForceAddCoinsCount(-price);
        OnReadyToConsumeGacha(currency, price, wasRewardVideo: false);
    }

    private void Begin()
    {
        m_counters = StatusBar.HoldCounters();
        DisableClosing = true;
        IsUnboxingInProgress = true;
        ClearTable();
        m_gachaToUnbox.PrepareForUnboxing();
        m_gachas.ForEach(static box => box.Object.SetActive(false));
    }

    private void OnReadyToConsumeGacha(ItemTypes currency, int price, bool wasRewardVideo)
    {
        Begin();
        var type = m_gachaToUnbox.GachaType;
        GameAnalytics.CurrencyUse(new GameAnalytics.CurrencyUseParameters
        {
            currency = currency switch
            {
                ItemTypes.HardCoin => GameAnalytics.CurrencyType.Hard,
                ItemTypes.BirdCoin => GameAnalytics.CurrencyType.Soft,
                ItemTypes.GachaTokenGood => GameAnalytics.CurrencyType.GachaToken2,
                ItemTypes.GachaTokenHelp => GameAnalytics.CurrencyType.GachaTokenHelp,
                _ => GameAnalytics.CurrencyType.GachaToken1,
            },
            amountCur = price,
            amountItem = 1,
            action = "gacha",
            actionSub1 = type.ToString(),
            actionSub2 = type.ToString(),
        });
        Object.Delay(BeforeOpening, () => OnGachaReachedUnboxPosition(type, wasRewardVideo));
    }

    private void OnGachaReachedUnboxPosition(ItemTypes type, bool wasRewardVideo)
    {
        var progress = GameProgress.Instance!;
        bool isFree = type == ItemTypes.GachaToken && progress.IsFreeGachaAvailable() && progress.IsFreeGachaUnlocked();
        bool autoBuy = !wasRewardVideo && !isFree;
        PopupManager.Instance!.ChestUnboxer.PrepareForUnboxing(m_gachaToUnbox.CurrentChestSkin, ChestUnboxer.ChestSkeleton.Main);
        if (type == ItemTypes.GachaToken && GiftConfig.ConsumeGachaTokenOffline(autoBuy, type) is { } response)
            StartRoutine(CoUnboxing(GameRequestError.NoError, response, wasRewardVideo));
        else
            GameClient.Instance!.ConsumeGachaToken(autoBuy, type, (error, answer) => StartRoutine(CoUnboxing(error, answer, wasRewardVideo)));
    }

    private IEnumerator CoUnboxing(GameRequestError error, GachaTokenConsumeResponse? response, bool wasRewardVideo)
    {
        var popups = PopupManager.Instance!;
        var presenter = popups.ChestUnboxer;
        var type = m_gachaToUnbox.GachaType;
        var gifts = error == GameRequestError.NoError ? response?.giftItems ?? [] : [];
        // They are shown now.
        Till.TakeDelivery(type.ToString());
        AudioWrapper.Instance.PostEvent(type == ItemTypes.GachaTokenGood ? m_audioEventOnOpenPremiumChest : m_audioEventOnOpenBasicChest);
        if (error != GameRequestError.NoError)
        {
            presenter.Cleanup();
            var message = popups.GetPopup<PopupGenericError>();
            message?.Open("TID_GACHA_ERROR_DESCRIPTION", "TID_GACHA_ERROR_TITLE", showCustomerId: true);
            yield return message.UntilClosed();
            OnClaim();
        }
        else if (gifts.Length == 0)
        {
            presenter.Cleanup();
            OnClaim();
        }
        else
        {
            HandleGivingSpecificOutfit(gifts);
            yield return presenter.CoUnboxRewards(gifts, isChestWithLocks: true, playAudio: false, autoClaim: false);
            OnClaim();
            presenter.Cleanup();
            string action = NameAction(type, wasRewardVideo);
            GameAnalytics.LogRewards(gifts, action);
            if (Array.Exists(gifts, static gift => gift.type == ItemTypes.Outfit))
                popups.GetPopup<PopupOutfitBonusInfo>()?.Open(force: false);
        }

        m_counters?.Dispose();
        DisableClosing = false;
    }

    private void OnClaim()
    {
        Reset();
        SetTable();
        EventManager.SendSimpleEvent(Events.GachaOpeningFinished);
    }

    /// <summary>A hatchling of a season comes with its first outfit.</summary>
    private static void HandleGivingSpecificOutfit(GachaGiftItem[] gifts)
    {
        foreach (var gift in gifts.Where(static gift => gift.type == ItemTypes.Outfit && gift.stringId.StartsWith(SeasonalPrefix, StringComparison.Ordinal)))
        {
            if (IslandData.Instance!.GetHatchlingInfoByOutfitId(gift.stringId) is { } owner)
                DragLogic.TakeIn(owner.stringId);
        }
    }

    private static string NameAction(ItemTypes type, bool wasRewardVideo)
    {
        if (wasRewardVideo)
            return "gacha1_reward_ad";
        switch (type)
        {
            case ItemTypes.GachaToken:
                return "gacha1";
            case ItemTypes.GachaTokenHelp:
                return "gacha_help";
            case ItemTypes.GachaTokenGood:
                return "gacha2";
            default:
                Log.Error("Gacha unboxing :: Unknown gacha token type.");
                return "gacha_unknown";
        }
    }
}
