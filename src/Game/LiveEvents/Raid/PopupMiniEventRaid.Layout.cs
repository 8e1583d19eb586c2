/*
 * Builds the raid map's screen and shows the parts of it that change. Template assembles the
 * scrolling list, title, clock, offers and foot, and stores in the popup's fields what is needed
 * later. The list gets its cells from the popup itself, while the wheel and the snapping report
 * back to the scrolling code in the other half of the class. ShowRoad and ShowTokens then write
 * the current state into those fields.
 */
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class PopupMiniEventRaid
{
    private const int Offers = 3;

    /// <summary>Units a second: half a second from cell to cell.</summary>
    private const float WheelSpeed = 4500;

    private readonly string repeatRoadTitleBG = "raid/title_feast";
    private readonly string normalRoadTitleBG = "raid/title_road";

    /// <summary>
    /// These six are set while Template builds the popup, the last two of them in AddFoot. Code
    /// elsewhere in the class uses them without a null check, so a part taken out of the layout
    /// must lose its users too.
    /// </summary>
    private RecyclingList m_list = null!;
    private ScrollView scrollRect = null!;
    private Picture titleImage = null!;
    private Label m_title = null!;
    private Label m_tokens = null!;
    private ButtonPlayLevelRaid buttonPlay = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupMiniEventRaid>(static popup =>
    {
        popup.ComesFromBelow();
        popup.m_moveInEasing = Ease.OutCubic;
        popup.m_overlayType = PopupManager.OverlayType.None;
        popup.m_hideStatusBar = true;
        var made = popup.Object.Fill();
        made.AddPicture("Sea", null, Color.FromHex("63C3CC")).Blocking().Object.Add<CoverWindow>();
        var view = SpanWindow.AddTo(made, "View");
        popup.m_list = view.AddList("Camps").Fill();
        popup.m_list.Source = popup;
        popup.scrollRect = popup.m_list.ScrollView;
        popup.scrollRect.WheelTurned = popup.OnWheelTurned;
        // Only the vertical part of the fling counts, as the camps stand one above the other.
        view.Add(new ScrollViewSnap { scrollRect = popup.scrollRect, SnapItem = velocity => popup.SnapItem(velocity.Y) });

        popup.titleImage = made.AddPicture("Title", popup.normalRoadTitleBG).Anchor(0.5f, 1).At(0, -104).Sized(740, 172);
        popup.m_title = popup.titleImage.Object.AddText("Text", "TID_RAID_TITLE", 62, Kit.Cream).Fill(104, 40, 104, 34).Outlined(Kit.Brown, 8);
        popup.m_title.BestFit = true;
        popup.m_title.Wrap = false;
        var clock = made.AddPicture("Clock", "ui/counter").Anchor(0.5f, 1).At(0, -222).Sized(330, 76).Object;
        MiniEventTimer.AddTo(clock, QuestConfig.MiniEventType.RaidEvent, 42).Fill(20, 8, 20, 4);
        var info = made.AddButton("Info", "ui/button_round", popup.OnClickFTUE).Anchor(0.5f, 1).At(-476, -100);
        info.Content!.Object.AddPicture("Icon", "icons/info").Sized(76, 76).At(0, 6);
        made.AddCloseButton(popup.OnCloseButtonPressed).Anchor(0.5f, 1).At(478, -100);

        var offers = made.AddColumn("Offers", 14).Anchor(0.5f, 1).Pivot(0.5f, 1).At(-476, -200).Sized(160, 620).Object;
        for (int i = 0; i < Offers; i++)
            RaidOfferButton.MakeTemplate(i).Copy(offers);
        popup.AddFoot(made);
    });

    private void AddFoot(SceneObject made)
    {
        var shop = made.AddButton("Shop", "ui/button_round_orange", OnClickRaidShopButton).Anchor(0.5f, 0).At(430, 190).Sized(196, 200);
        shop.Content!.Object.AddPicture("Icon", "raid/shop").Sized(148, 148).At(0, 16);
        var tokens = made.AddPicture("Tokens", "ui/counter").Anchor(0.5f, 0).At(430, 74).Sized(210, 72).Object;
        tokens.AddPicture("Token", "pieces/token_raid").Anchor(0, 0.5f).At(26, 2).Sized(78, 78);
        m_tokens = tokens.AddLabel("Count", "", 44, Kit.Cream).Fill(64, 8, 20, 6).Outlined(Kit.Brown, 6);
        m_tokens.BestFit = true;
        m_tokens.Wrap = false;
        // ShowRoad updates this button, so AddFoot has to run before the popup is first shown.
        buttonPlay = ButtonPlayLevelRaid.Template.Make(made).Anchor(0.5f, 0).At(0, 172).Scaled(0.935f).Get<ButtonPlayLevelRaid>()!;
    }

    /// <summary>Which of the two roads it is, and what comes next on it.</summary>
    private void ShowRoad()
    {
        // This reads the raidLogic that Populate stored, so Populate comes first. Without a
        // running raid the test is false and the normal road's title is shown.
        bool isFeast = raidLogic is { IsRepeatRoad: true };
        titleImage.Sprite = Pictures.Get(isFeast ? repeatRoadTitleBG : normalRoadTitleBG);
        m_title.SetText(isFeast ? "TID_RAID_TITLE_REPEAT" : "TID_RAID_TITLE");
        buttonPlay.UpdateView();
        ShowTokens();
    }

    /// <summary>
    /// It asks the manager and not raidLogic, so an inventory update may call it before Populate
    /// has run. No raid shows as 0.
    /// </summary>
    private void ShowTokens() => m_tokens.Text = (MiniEventManager.Instance?.RaidLogic?.RaidTokenInventory ?? 0).ToString(CultureInfo.InvariantCulture);
}
