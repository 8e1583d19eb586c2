using System.Collections;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.LiveEvents;

/// <summary>Who lacks gems for more moves may break the piggy bank first. Otherwise it does what the shop does.</summary>
public sealed class PopupPiggyBankNotEnoughGem : PopupBase
{
    private PiggyBankOfferItem m_thresholdLv1WinItem = null!;
    private PiggyBankOfferItem m_thresholdLv2WinItem = null!;
    private Label m_text = null!;
    private string m_shopEntryPoint = "";
    private bool m_purchaseCompleted;
    private bool m_iapCompleted;
    private Action? m_onPurchaseComplete;
    private Action? m_onOnlyIAPComplete;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupPiggyBankNotEnoughGem>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(920, spacing: 26);
        made.AddBox("Stage").Sized(700, 300).AddCharacter("piggybank", "basic", "piggy_idle").At(0, -40).Scaled(0.95f);
        popup.m_text = made.AddLabel("Text", "", 46, Kit.Brown).Sized(780, 120);
        popup.m_thresholdLv1WinItem = popup.AddOffer(made, "First");
        popup.m_thresholdLv2WinItem = popup.AddOffer(made, "Second");
        made.AddTextButton("Shop", "TID_PIGGYBANK_GO_TO_SHOP", popup.OnClickBuyGem, "blue", 560);
        made.AddTitle("TID_PIGGYBANK_NOT_ENOUGH", 720);
        made.AddCloseButton(popup.OnCloseButtonPressed);
    });

    public static void OfferToBuyGemsIfNecessary(string entryPoint, int requiredGems, Action onSuccess, Action? onIAPSuccess = null)
    {
        if (HasEnough())
        {
            onSuccess();
        }
        else
        {
            PopupManager.Instance!.GetPopup<PopupPiggyBankNotEnoughGem>()?.Open(entryPoint, () =>
            {
                if (HasEnough())
                    onSuccess();
            }, onIAPSuccess);
        }

        bool HasEnough() => Inventory.Instance!.GetHardCoins() >= requiredGems;
    }

    public static IEnumerator WaitForShopClosed(Action? onClosed)
    {
        yield return null;
        while (PopupManager.Instance is { } popups && popups.IsPopupOpenOrOpening<PopupPiggyBankNotEnoughGem>())
            yield return null;
        onClosed?.Invoke();
    }

    public void Open(string entryPoint, Action onPurchaseMade, Action? onIAPComplete)
    {
        (m_shopEntryPoint, m_onPurchaseComplete, m_onOnlyIAPComplete) = (entryPoint, onPurchaseMade, onIAPComplete);
        Open();
    }

    public override void DebugOpen()
    {
        MadeUpPiggyBank.Schedule();
        Open();
    }

    public void OnClickBuyGem() => PopupManager.Instance!.GetPopup<PopupShop>()?.Open(m_shopEntryPoint, () =>
    {
        m_purchaseCompleted = true;
        Close();
    }, () =>
    {
        m_iapCompleted = true;
        Close();
    });

    /// <summary>The store may open later than this.</summary>
    protected override void OnCreate()
    {
        base.OnCreate();
        Till.WhenOpened(this, Populate);
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        m_purchaseCompleted = m_iapCompleted = false;
        Populate();
    }

    private void Populate()
    {
        if (PiggyBankLogic.Running is not { } logic)
            return;
        m_text.SetText(logic.IsReached(1) ? "TID_PIGGYBANK_BREAK_IT" : "TID_PIGGYBANK_FEED");
        m_thresholdLv1WinItem.Populate(1, logic);
        m_thresholdLv2WinItem.Populate(2, logic);
    }

    protected override void OnEnterClosing()
    {
        base.OnEnterClosing();
        var (purchased, paid) = (m_onPurchaseComplete, m_onOnlyIAPComplete);
        m_onPurchaseComplete = m_onOnlyIAPComplete = null;
        if (m_purchaseCompleted)
            purchased?.Invoke();
        else if (m_iapCompleted)
            paid?.Invoke();
    }

    private PiggyBankOfferItem AddOffer(SceneObject made, string name)
    {
        var offer = PiggyBankOfferItem.AddTo(made, name, "piggy_bank_out_of_moves");
        offer.Clicked = () => m_purchaseCompleted = m_iapCompleted = false;
        offer.Paid = () => m_iapCompleted = true;
        offer.Bought = () => m_purchaseCompleted = true;
        offer.Finished = Close;
        return offer;
    }
}
