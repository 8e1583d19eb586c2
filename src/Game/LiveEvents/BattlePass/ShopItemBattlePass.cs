using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>The premium pass among the shop's products.</summary>
public sealed class ShopItemBattlePass : Component
{
    public const float Height = 545;

    private Label m_title = null!;
    private Label m_price = null!;
    private Picture m_icon = null!;
    private EventOffer? m_goods;

    /// <summary>It was bought, and is no longer there.</summary>
    public Action? Gone { get; set; }

    public static Template Template { get; } = new("Premium pass", static made =>
    {
        made.Sized(980, Height);
        var tile = made.Add<ShopItemBattlePass>();
        var face = made.AddBox("Content").Fill();
        face.AddPicture("Back", "shop/tile_gold").Fill();
        face.AddPicture("Glow", "ui/glow", Color.FromHex("FFF6D6")).Sized(700, 460).At(0, 40);
        tile.m_title = face.AddLabel("Name", "", 64, Kit.Brown).Anchor(0.5f, 1).At(0, -66).Sized(800, 80);
        tile.m_title.BestFit = true;
        tile.m_icon = face.AddPicture("Icon", "battlepass/icon").Anchor(0, 0.5f).At(220, -20).Sized(320, 320).Breathing(0.03f);
        var text = face.AddLabel("Text", "", 46, Kit.SoftBrown).Anchor(1, 0.5f).At(-300, 36).Sized(480, 180);
        text.SetText(static () => StringUtils.Format(Localizer.Localize("TID_BATTLEPASS_PURCHASE_POPUP_TXT"), GameData.BattlePassTitle));
        text.BestFit = true;
        var price = face.AddPicture("Price", "ui/button_green").Anchor(1, 0).At(-300, 110).Sized(360, 136).Object;
        tile.m_price = price.AddLabel("Text", "", 60).Fill(30, 32, 30, 16).Outlined(Color.FromHex("3C7A24"));
        tile.m_price.BestFit = true;
        made.Add(new Button { Content = face.Rect }).Clicked += tile.OnClickActivate;
    }, isRect: true);

    public void OnClickActivate()
    {
        if (!EventOffer.CheckRunning(BattlePassLogic.Running != null) || BattlePassLogic.Running is not { PremiumUnlocked: false })
            return;
        Sounds.ButtonPress();
        m_goods?.Buy("battle_pass_offer", _ => OnPurchaseSuccess(), syncFailed: OnPurchaseSuccess);
    }

    protected override void OnFirstRun()
    {
        if (BattlePassLogic.Running is not { } logic)
            return;
        m_goods = new EventOffer(logic.PremiumProductId, OfferConfig.OfferType.BattlePass);
        m_price.Text = m_goods.Price;
        m_title.SetText(static () => GameData.BattlePassTitle);
        m_icon.Sprite = Pictures.Get(GameData.Instance?.BattlePassIconSprite);
    }

    private void OnPurchaseSuccess()
    {
        EventManager.SendSimpleEvent(Events.BattlePassClaimed);
        PopupManager.Instance!.GetPopup<PopupWait>()?.Close();
        if (!IsAlive)
            return;
        Object.Remove();
        Gone?.Invoke();
    }
}
