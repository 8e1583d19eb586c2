using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>Outfits are made.</summary>
public partial class PopupHatchlingOutfitChoice
{
    private const float SecondsToAdmire = 1.69f;

    /// <summary>Between the first bonus that arrives and the popup that explains it.</summary>
    private const float SecondsToExplanation = 2;

    /// <summary>The numbers wait until what the new outfit adds to them has arrived.</summary>
    private CounterHold? m_counters;

    private bool IsBusy
    {
        get => ActionInProgress || Album is { ActionInProgress: true };
        set
        {
            ActionInProgress = value;
            Album?.ActionInProgress = value;
        }
    }

    public void OnOutfitCraftClicked(OutfitInfo outfit)
    {
        if (IsBusy)
            return;
        AudioWrapper.Instance.PostEvent("ui_select");
        var price = CraftPriceOf(outfit);
        if (!CheckFunds(outfit, price))
            return;
        if (Inventory.Instance!.GetOutfitItem(outfit.outfitId) != null)
        {
            UpdateOutfitDisplay(outfit, forceClose: true);
            return;
        }

        IsBusy = true;
        m_counters = StatusBar.HoldCounters();
        CraftOutfit(outfit.outfitId, price.Linear, price.Season, price.Gold, () => Celebrate(outfit, price, isLevelUp: false), GiveUp);
    }

    /// <summary>What making it costs here; a newcomer's first common outfit is free.</summary>
    public void GetOutfitPrice(OutfitInfo outfit, out int priceLinear, out int priceSeason, out int priceGold) =>
        (priceLinear, priceSeason, priceGold) = CraftPriceOf(outfit);

    public bool IsOutfitFree(OutfitInfo outfit) => CraftPriceOf(outfit).IsFree;

    /// <summary>Free outfits are the player's at once; all others come from the server, with what is left of the player's tokens.</summary>
    public void CraftOutfit(string outfitToBuy, int priceLinear, int priceSeason, int priceGold, Action onAccepted, Action onRejected)
    {
        var price = new OutfitPrice(priceLinear, priceSeason, priceGold);
        if (Inventory.Instance!.GetOutfitItem(outfitToBuy) != null || !IsPayable(price))
        {
            onRejected();
            return;
        }

        if (!price.IsFree)
        {
            AskServer(GameClient.Instance!.CraftOutfit, outfitToBuy, Finish, onRejected);
            return;
        }

        Inventory.Instance.ApplyOperation(new Inventory.OperationBuy(Inventory.NewOutfitItem(outfitToBuy), 0, 1, Inventory.ItemTypes.BirdCoin));
        Finish();

        void Finish()
        {
            // Whoever moves in just now has its own flow for that.
            if (m_model is { freeOutfitChoice: true, mode: not Mode.FirstTimeUnlock })
                HatchlingFlows.StartTimeOf(Hatchling);
            LogOutfit(outfitToBuy, price, "unlock_outfit", "purchase");
            EventManager.SendSimpleEvent(Events.NewOutfitGained);
            onAccepted();
        }
    }

    /// <summary>The hatchling wears it, and the pedestals know of it. A newcomer is dressed now, and the popup leaves.</summary>
    public void UpdateOutfitDisplay(OutfitInfo outfit, bool forceClose)
    {
        bool wasFree = m_model.freeOutfitChoice, isLeaving = forceClose || m_model.closeOnDressup;
        // Whoever closes the game before the popup finds it dressed all the same.
        SaveOrCancelOutfitChange(outfit.outfitId);
        UpdateModel(Hatchling);
        OnOutfitChanged(outfit.outfitId);
        PopupHatchlingCollection.UpdateOwnedOutfitsInModel(m_hatchlingModel);
        m_collectionHatchling.Setup(m_hatchlingModel, false);
        SetupOutfits();
        if (isLeaving)
        {
            m_invitedText.Object.Parent!.SetActive(false);
            m_outfitPedestals.ForEach(static pedestal => pedestal.HideCosts());
        }
        else if (!wasFree)
        {
            return;
        }

        // Also where the popup stays: what was free a moment ago has a price now.
        var touches = new InputHold();
        PopupManager.Instance!.Object.Delay(forceClose ? SecondsToAdmire : m_flyingToken.TotalDuration, () =>
        {
            touches.Dispose();
            if (isLeaving && IsAlive && !IsClosed && !IsClosing)
                Close();
        });
    }

    public void FlyToken(string outfitId, bool isLevelUp)
    {
        if (m_outfitPedestals.Find(pedestal => pedestal.Outfit.outfitId == outfitId) is { } pedestal)
            FlyToken(pedestal, isLevelUp);
    }

    /// <summary>What the outfit adds to each won level flies to the number that counts it.</summary>
    public void FlyToken(OutfitPedestal pedestal, bool isLevelUp)
    {
        int bonus = BonusOf(pedestal.Outfit, isLevelUp);
        var bar = StatusBar;
        m_flyingToken.Transform.Position = pedestal.Transform.Position;
        m_flyingToken.TargetTransform = bar.OutfitBonusCountTransform;
        m_flyingToken.SpawnCount = bonus;
        m_flyingToken.Play();
        var popups = PopupManager.Instance!;
        popups.FastForward.TurnOff();
        popups.Object.Delay(m_flyingToken.FlyTime, bar.RefreshOutfitBonusCount);
    }

    private static int BonusOf(OutfitInfo outfit, bool isLevelUp) => isLevelUp ? 1 : outfit.GetCoinBonus();

    private static bool IsPayable(OutfitPrice price) => price != OutfitPrice.Unknown && Inventory.Instance is { } inventory && inventory.GetCraftingToken() >= price.Linear
        && inventory.GetCraftingTokenEvent() >= price.Season && inventory.GetBirdCoins() >= price.Gold;

    private OutfitPrice CraftPriceOf(OutfitInfo outfit) => m_model.freeOutfitChoice && outfit.rarity2 == OutfitInfo.Rarity2.Common
        ? OutfitPrice.Free
        : OutfitPrice.OfCraft(GameConfig.GetRoomConfig(m_hatchlingModel.roomIndex), outfit.rarity2) ?? OutfitPrice.Unknown;

    /// <summary>Whoever lacks tokens is told where they come from, a newcomer tries the outfit on, and whoever lacks coins can have them for gems.</summary>
    private bool CheckFunds(OutfitInfo outfit, OutfitPrice price)
    {
        var inventory = Inventory.Instance!;
        if (inventory.GetCraftingToken() < price.Linear || inventory.GetCraftingTokenEvent() < price.Season)
        {
            if (m_model.freeOutfitChoice)
                OnOutfitSelectClicked(outfit);
            else
                m_outfitPedestals.Find(pedestal => pedestal.Outfit == outfit)?.OpenTooltip();
            return false;
        }

        if (inventory.GetBirdCoins() >= price.Gold)
            return true;
        OfferCoins(price.Gold - inventory.GetBirdCoins());
        return false;
    }

    /// <summary>Nothing flies to the status bar, so that it needn't wait.</summary>
    private void GiveUp()
    {
        IsBusy = false;
        m_counters?.Dispose();
    }

    private void Celebrate(OutfitInfo outfit, OutfitPrice paid, bool isLevelUp)
    {
        StatusBar.ForceAddCoinsCount(-paid.Gold);
        StatusBar.ForceAddCraftCount(-paid.Linear);
        IsBusy = false;
        m_flyingToken.SpawnCount = BonusOf(outfit, isLevelUp);
        UpdateOutfitDisplay(outfit, forceClose: false);
        FlyToken(outfit.outfitId, isLevelUp);
        PopupManager.Instance!.Object.Delay(m_flyingToken.FlyTime, m_counters!.Dispose);
        if (!m_preventInfoPopup)
            ExplainBonus(isAwaited: m_model.closeOnDressup);
    }

    /// <summary>Whoever has gone on meanwhile is told after the next outfit. Only a newcomer's island waits for it, though the popup has left.</summary>
    private void ExplainBonus(bool isAwaited) => PopupManager.Instance!.Object.Delay(m_flyingToken.FlyTime + SecondsToExplanation, () =>
    {
        if (isAwaited || IsOpened && PopupManager.Instance!.FrontPopup == this)
            PopupManager.Instance!.GetPopup<PopupOutfitBonusInfo>()?.Open(force: false);
    });
}
