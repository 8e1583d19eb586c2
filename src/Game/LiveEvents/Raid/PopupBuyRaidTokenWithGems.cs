using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.LiveEvents;

/// <summary>The tokens that a purchase lacks, for gems. Then the purchase goes on.</summary>
public sealed class PopupBuyRaidTokenWithGems : PopupBase
{
    private const string Origin = "raid_shop";
    private const string Item = "raid_token";

    private Label gemAmountLabel = null!;
    private Label raidTokenAmountLabel = null!;
    private Button buyButton = null!;
    private int gemCount;
    private int raidTokenCount;
    private Action? onAccept;
    private Action? onReject;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupBuyRaidTokenWithGems>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(860, spacing: 34);
        var stage = made.AddBox("Tokens").Sized(600, 360);
        stage.AddPicture("Rays", "ui/rays", Color.FromHex("FFDF8E")).Sized(560, 560).Object.Add(new Spin { DegreesPerSecond = -14 });
        foreach (var (x, y, size) in ((float, float, float)[])[(-122, -14, 170), (124, -20, 160), (0, 50, 220)])
            stage.AddPicture("Token", "pieces/token_raid").At(x, y).Sized(size, size);
        popup.raidTokenAmountLabel = stage.AddLabel("Amount", "", 96).At(0, -128).Sized(420, 120).Outlined(Kit.Brown, 8);
        popup.buyButton = made.AddTextButton("Buy", "", popup.BuyRaidToken, width: 460).Breathing();
        popup.buyButton.Content!.Object.AddPicture("Gem", "icons/gem").Anchor(0, 0.5f).At(128, 8).Sized(104, 104);
        popup.gemAmountLabel = popup.buyButton.Content.Object.FindDeep("Text")!.Get<Label>()!.Fill(180, 36, 40, 18);
        made.AddTitle("TID_RAID_TOKENS_SHORT", 700);
        made.AddCloseButton(popup.OnReject);
    });

    public int GemCount => gemCount;

    private static IslandStatusBar StatusBar => PopupManager.Instance!.StatusBar;

    private static RaidLogic? Running => MiniEventManager.Instance is { IsRaidRunning: true, RaidLogic: { } logic } ? logic : null;

    public void Open(int missing, Action? accept, Action? reject)
    {
        if (Running is not { } logic)
            return;
        (onAccept, onReject) = (accept, reject);
        gemCount = (int)MathF.Ceiling(missing / (float)Math.Max(logic.RaidTokenPerGem, 1));
        raidTokenCount = missing;
        Open();
    }

    public override void DebugOpen()
    {
        MadeUpRaid.Schedule();
        Open(7, null, null);
    }

    public void BuyRaidToken()
    {
        if (IsOpened && buyButton.Interactable && Connection.Check())
            PopupShop.OfferToBuyGemsIfNecessary(Origin, gemCount, Pay);
    }

    public void OnReject()
    {
        if (!IsOpened)
            return;
        AudioWrapper.Instance.PostEvent("ui_back");
        Close(onReject);
    }

    public override void OnBackButtonPress() => OnReject();

    protected override void UpdateView()
    {
        base.UpdateView();
        buyButton.Interactable = true;
        gemAmountLabel.SetText(gemCount.ToString(CultureInfo.InvariantCulture));
        raidTokenAmountLabel.Text = "x" + raidTokenCount.ToString(CultureInfo.InvariantCulture);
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

    /// <summary>The shop for gems may have been open for long: the raid can be over by now, and the gems gone.</summary>
    private void Pay()
    {
        if (!IsOpened || !EventOffer.CheckRunning(Running != null)
            || !Inventory.Instance!.Succeeds(new Inventory.OperationWithdrawMoney(Inventory.ItemTypes.HardCoin, gemCount, Item)))
        {
            return;
        }

        GameAnalytics.CurrencyUse(new GameAnalytics.CurrencyUseParameters
        {
            currency = GameAnalytics.CurrencyType.Hard, amountCur = gemCount, amountItem = raidTokenCount, action = "purchase", actionSub1 = Item,
        });
        GameAnalytics.ItemGain(new GameAnalytics.ItemGainParams { amount = raidTokenCount, action = "purchase", actionSub1 = Item });
        Inventory.Instance.ApplyOperation(new Inventory.OperationUpdateRaidToken(raidTokenCount));
        buyButton.Interactable = false;
        GameClient.Instance!.PlayerStatus((_, _) =>
        {
            if (IsAlive)
                Close(onAccept);
        }, false, "raid_token_purchase");
    }
}
