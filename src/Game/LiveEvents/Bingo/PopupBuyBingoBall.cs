using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.LiveEvents;

/// <summary>A few more shells for gems.</summary>
public sealed class PopupBuyBingoBall : PopupBase
{
    private const string Origin = "bingo";
    private const string Item = "bingo_token";

    private int m_gemCount;
    private int m_ballCount;
    private Label m_gemAmountLabel = null!;
    private Label m_ballAmountLabel = null!;
    private Button m_buyButton = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupBuyBingoBall>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(860, spacing: 34);
        var stage = made.AddBox("Shells").Sized(600, 360);
        stage.AddPicture("Rays", "ui/rays", Color.FromHex("FFDF8E")).Sized(560, 560).Object.Add(new Spin { DegreesPerSecond = -14 });
        foreach (var (x, y, size, angle) in ((float, float, float, float)[])[(-122, -14, 170, 16), (124, -20, 160, -18), (0, 50, 220, 0)])
            stage.AddPicture("Shell", "pieces/token_bingo").At(x, y).Sized(size, size).Transform.LocalAngle = angle;
        popup.m_ballAmountLabel = stage.AddLabel("Amount", "", 96).At(0, -128).Sized(420, 120).Outlined(Kit.Brown, 8);
        popup.m_buyButton = made.AddTextButton("Buy", "", popup.BuyBall, width: 460).Breathing();
        popup.m_buyButton.Content!.Object.AddPicture("Gem", "icons/gem").Anchor(0, 0.5f).At(128, 8).Sized(104, 104);
        popup.m_gemAmountLabel = popup.m_buyButton.Content.Object.FindDeep("Text")!.Get<Label>()!.Fill(180, 36, 40, 18);
        made.AddTitle("TID_BINGO_MORE_SHELLS", 640);
        made.AddCloseButton(popup.OnBackButtonPress);
    });

    private static IslandStatusBar StatusBar => PopupManager.Instance!.StatusBar;

    public void BuyBall()
    {
        if (IsOpened && m_buyButton.Interactable && Connection.Check())
            PopupShop.OfferToBuyGemsIfNecessary(Origin, m_gemCount, Pay);
    }

    public override void OnBackButtonPress()
    {
        AudioWrapper.Instance.PostEvent("ui_back");
        Close();
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        (m_gemCount, m_ballCount) = (GameConfig.BingoShellPrice, GameConfig.BingoShellAmountPerBuy);
        m_gemAmountLabel.SetText(m_gemCount.ToString(CultureInfo.InvariantCulture));
        m_ballAmountLabel.Text = "x" + m_ballCount.ToString(CultureInfo.InvariantCulture);
    }

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        StatusBar.PushState();
        StatusBar.PresetMinimal();
    }

    protected override void OnEnterClosing()
    {
        base.OnEnterClosing();
        StatusBar.PopState();
    }

    private void Pay()
    {
        // The shop has closed since, and so may this popup. Gems can be gone by now, too.
        if (!IsOpened || !Inventory.Instance!.Succeeds(new Inventory.OperationWithdrawMoney(Inventory.ItemTypes.HardCoin, m_gemCount, Item)))
            return;
        GameAnalytics.CurrencyUse(new GameAnalytics.CurrencyUseParameters
        {
            currency = GameAnalytics.CurrencyType.Hard, amountCur = m_gemCount, amountItem = m_ballCount, action = "purchase", actionSub1 = Origin, actionSub2 = Item,
        });
        GameAnalytics.ItemGain(new GameAnalytics.ItemGainParams { amount = m_ballCount, action = "purchase", actionSub1 = Origin, actionSub2 = Item });
        Inventory.Instance.ApplyOperation(new Inventory.OperationAddItem(Inventory.ItemTypes.BingoToken, "", m_ballCount));
        m_buyButton.Interactable = false;
        GameClient.Instance!.PlayerStatus((_, _) =>
        {
            if (IsAlive)
                Close();
        }, false, Origin);
    }
}
