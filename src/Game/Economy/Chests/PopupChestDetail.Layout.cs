using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

public sealed partial class PopupChestDetail
{
    private static readonly (string Icon, string TextId)
        s_outfit = ("icons/outfit", "TID_CHEST_HOLDS_OUTFITS"), s_coins = ("icons/coin", "TID_ITEM_BIRD_COINS"), s_gems = ("icons/gem", "TID_ITEM_GEMS"),
        s_boosters = ("icons/booster_all_birds", "TID_CHEST_HOLDS_BOOSTERS"), s_thread = ("icons/crafting_token", "TID_ITEM_CRAFTING_TOKENS"),
        s_festival = ("icons/crafting_event_token", "TID_ITEM_CRAFTING_EVENT_TOKENS"), s_help = ("icons/gift_random_bird", "TID_CHEST_HOLDS_LEVEL_HELP"),
        s_lives = ("icons/unlimited_lives", "TID_UNLIMITED_LIVES");

    private readonly List<GachaInfo> m_gachaInfo = [];
    private ItemWithLabelAndIcon m_gachaPrice = null!;
    private Button m_buyButton = null!;
    private Button m_playEventButton = null!;
    private SceneObject m_inactiveEventExplanation = null!;
    private Button m_buttonInfo = null!;
    private Label m_contentDescription = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupChestDetail>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(940, spacing: 30);
        var stage = made.AddBox("Chest").Sized(760, 330);
        stage.AddPicture("Rays", "ui/rays", Color.FromHex("FFE3A0")).Sized(620, 620).Object.Add(new Spin { DegreesPerSecond = -12 });
        popup.m_buttonInfo = stage.AddButton("Rates", "ui/button_round", popup.OnButtonInfo).Anchor(1, 1).At(-34, -50);
        popup.m_buttonInfo.Content!.Object.AddPicture("Icon", "icons/info").Sized(80, 80).At(0, 6);

        popup.m_contentDescription = made.AddLabel("Holds", "", 54, Kit.Brown).Sized(800, 74);
        popup.m_contentDescription.BestFit = true;
        var card = made.AddPicture("Content", "ui/panel_inner").Sized(820, 560).Object;
        popup.m_inactiveEventExplanation = made.AddText("No event", "TID_CHEST_NO_EVENT", 48, Kit.SoftBrown).Sized(780, 130).Object;
        popup.AddButtons(made);

        popup.AddKind(made, stage, card, "basic", "TID_GACHA_BOX_NORMAL", s_outfit, s_help, s_thread, s_boosters, s_lives);
        popup.AddKind(made, stage, card, "premium", "TID_GACHA_BOX_GOOD", s_boosters, s_outfit, s_thread, s_lives);
        foreach (string skin in (string[])["EventNormal", "EventNormal", "EventNormal"])
            popup.AddKind(made, stage, card, skin, "TID_CHEST_DETAIL_EVENT", s_outfit, s_coins, s_boosters, s_festival);
        popup.AddKind(made, stage, card, "help", "TID_CHEST_DETAIL_LEVELBOUND", s_help, s_lives);
        popup.AddKind(made, stage, card, "DiveGrand", "TID_CHEST_DETAIL_DIVE_GRAND", s_outfit, s_thread);
        popup.AddKind(made, stage, card, "DiveSmall", "TID_CHEST_DETAIL_DIVE_SMALL", s_boosters, s_gems);
        made.AddCloseButton(popup.OnCloseButtonPressed);
    });

    private void AddButtons(SceneObject made)
    {
        m_playEventButton = made.AddTextButton("Play", "TID_BTN_PLAY_EVENT", OnButtonPlayEvent, "green", 480);
        (m_buyButton, m_gachaPrice) = made.AddPriceButton("Buy", OnButtonBuy, "green", 420);
    }

    private void AddKind(SceneObject made, SceneObject stage, SceneObject card, string skin, string nameId, params (string Icon, string TextId)[] lines)
    {
        var title = made.AddTitle(nameId);
        var chest = stage.AddCharacter("chest", skin, "NoAnimation").At(0, 0).Scaled(1.35f);
        var content = card.AddBox("Lines").Fill();
        float height = Math.Min(500f / lines.Length, 150);
        for (int i = 0; i < lines.Length; i++)
        {
            var line = content.AddBox("Line").Sized(740, height).At(0, ((lines.Length - 1) / 2f - i) * height);
            line.AddPicture("Icon", lines[i].Icon).Anchor(0, 0.5f).At(70, 0).Sized(height * 0.86f, height * 0.86f).PreserveAspect = true;
            var text = line.AddText("Text", lines[i].TextId, 50, Kit.Brown).Fill(160, 8, 10, 8);
            text.Align = TextAlign.Left;
            text.BestFit = true;
        }

        var kind = new GachaInfo(title.Object.Parent!, chest.Object, content);
        kind.Show(false);
        m_gachaInfo.Add(kind);
    }
}
