using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.Quests;

public sealed partial class PopupSeasonInfo
{
    private const float Width = 1040;
    private const float StageTop = 150;
    private const float StageHeight = 520;

    /// <summary>From the stage's lower edge up to where one stands on it.</summary>
    private const float Ground = 128;

    private const float TrackPlace = -710;
    private const float ListTop = 800;
    private const float ListBottom = 286;

    private readonly List<SeasonInfoStyleMeta> m_styles = [];
    private PopupSeasonInfoStyle m_currentStyle = null!;
    private Picture m_background = null!;
    private Picture m_stage = null!;
    private SceneObject m_reef = null!;
    private SceneObject m_island = null!;
    private SceneObject m_grandChest = null!;
    private SkeletonHatchlingGraphic m_currentSeasonalHatchling = null!;
    private SkeletonHatchlingGraphic m_side1Hatchling = null!;
    private SkeletonHatchlingGraphic m_side2Hatchling = null!;
    private SkeletonHatchlingGraphic m_fillerHatchling = null!;
    private Label m_currentHatchlingNameTitle = null!;
    private Label m_fillerHatchlingNameTitle = null!;
    private SceneObject m_nextHatchlingInfo = null!;
    private Label m_nextHatchlingName = null!;
    private Picture m_nextHatchlingImage = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupSeasonInfo>(static popup =>
    {
        popup.ComesFromBelow();
        popup.m_moveInEasing = Ease.OutCubic;
        popup.m_overlayType = PopupManager.OverlayType.Invisible;
        popup.m_hideStatusBar = true;
        var made = popup.Object.Fill();
        popup.m_background = made.AddPicture("Background", "seasons/screen_reef").Blocking();
        popup.m_background.Object.Add<CoverWindow>();
        popup.m_reef = AddScenery(made, "Reef", 1.7f, "rooms/coral_violet", "rooms/seaweed", "rooms/coral_pink");
        AddAir(popup.m_reef, "room_bubbles", 0);
        popup.m_island = AddScenery(made, "Island", 0.62f, "rooms/garden_tree@8CC56A", "rooms/beach_grass", "rooms/garden_tree@8CC56A");
        AddAir(popup.m_island, "room_petals", 1);
        popup.AddSeason(AddColumn(made, "Season"));
        popup.AddHatchlingOffSeason(AddColumn(made, "Hatchling off-season"));
    });

    /// <summary>Grows beside the quests in a wide window, and looks out behind them in a narrow one.</summary>
    private static SceneObject AddScenery(SceneObject made, string name, float size, string left, string low, string right)
    {
        var sides = SpanWindow.AddTo(made, name);
        Add(left, 0, 150, size);
        Add(low, 0, 520, 1.5f);
        Add(low, 1, -560, 1.7f);
        Add(right, 1, -170, size * 1.06f);
        // Only a wide window has room for these.
        Add(right, 0.5f, -980, size * 0.66f);
        Add(low, 0.5f, -1200, 0.7f);
        Add(left, 0.5f, 1010, size * 0.72f);
        return sides;

        void Add(string picture, float side, float x, float scale)
        {
            var plant = sides.AddPicture(picture, picture).Anchor(side, 0).Pivot(0.5f, 0).At(x, -30).Scaled(scale);
            plant.Object.Add(new Sway { Degrees = 2.5f, Seconds = 5 + side + scale });
        }
    }

    /// <summary>Rises from the window's foot, or comes down from its upper edge.</summary>
    private static void AddAir(SceneObject made, string effect, float from) =>
        made.AddBox(effect).Anchor(0.5f, from).Sized(0, 0).Add(new ParticleEffect { IsKept = true }).Load(effect);

    private static SceneObject AddColumn(SceneObject made, string name) => made.AddBox(name).Span(0.5f, 0, 0.5f, 1, -Width / 2, 0, -Width / 2, 0);

    private void AddSeason(SceneObject column)
    {
        m_stage = AddStage(column, "seasons/stage_reef");
        m_grandChest = m_stage.Object.AddBox("Great chest").Anchor(0.5f, 0).At(0, Ground + 150).Sized(0, 0).Scaled(1.4f);
        m_side1Hatchling = AddHatchling(m_stage, -292, 10, 218);
        m_side2Hatchling = AddHatchling(m_stage, 292, 10, 218);
        m_currentSeasonalHatchling = AddHatchling(m_stage, 0, -6, 310);
        AddNextHatchling(column);
        m_currentHatchlingNameTitle = AddTitle(column, "TID_OFF_SEASON_TITLE");
        var style = AddStyle(column, Style.Season, hasChest: true);
        style.m_promo = PanelSeasonPromo.AddTo(style.m_scrollRect.Content.Object);
    }

    private void AddHatchlingOffSeason(SceneObject column)
    {
        m_fillerHatchling = AddHatchling(AddStage(column, "seasons/stage_island"), 0, -6, 320);
        m_fillerHatchlingNameTitle = AddTitle(column, "");
        AddStyle(column, Style.HatchlingOffSeason, hasChest: false);
    }

    private static Picture AddStage(SceneObject column, string picture) =>
        column.AddPicture("Stage", picture).Anchor(0.5f, 1).Pivot(0.5f, 1).At(0, -StageTop).Sized(Width, StageHeight);

    private static SkeletonHatchlingGraphic AddHatchling(Picture stage, float x, float up, float size) =>
        stage.Object.AddBox("Hatchling").Anchor(0.5f, 0).Pivot(0.5f, 0).At(x, Ground + up).Sized(size, size).Add<SkeletonHatchlingGraphic>();

    /// <summary>Comes before the cross, which the ribbon of a long name would cover.</summary>
    private static Label AddTitle(SceneObject column, string textId)
    {
        var title = column.AddTitle(textId, 760);
        title.Object.Parent!.At(0, -98);
        return title;
    }

    /// <summary>Whose season comes next, and when.</summary>
    private void AddNextHatchling(SceneObject column)
    {
        m_nextHatchlingInfo = column.AddPicture("Next", "ui/card").Anchor(0, 1).At(142, -226).Sized(284, 112).Hidden().Object;
        m_nextHatchlingImage = m_nextHatchlingInfo.AddPicture("Picture").Anchor(0, 0.5f).At(58, 4).Sized(98, 98);
        m_nextHatchlingImage.PreserveAspect = true;
        AddLine(m_nextHatchlingInfo, "TID_COMING_SOON", 26, Kit.SoftBrown).Fill(108, 62, 16, 16);
        m_nextHatchlingName = AddLine(m_nextHatchlingInfo, "", 38, Kit.Brown).Fill(108, 20, 16, 42);
        var plate = m_nextHatchlingInfo.AddPicture("Time", "ui/counter").Anchor(0.5f, 0).At(40, 0).Sized(200, 50).Object;
        var time = AddLine(plate, "", 30, Kit.Cream).Fill(16, 4, 16, 2).Outlined(Kit.Brown);
        m_nextHatchlingInfo.Add(new NextCampaignTimer { m_countdownText = time, m_content = plate });
    }

    private static Label AddLine(SceneObject parent, string textId, float size, Color color)
    {
        var line = textId.Length > 0 ? parent.AddText("Text", textId, size, color) : parent.AddLabel("Text", "", size, color);
        line.BestFit = true;
        line.Wrap = false;
        return line;
    }

    private PopupSeasonInfoStyle AddStyle(SceneObject column, Style style, bool hasChest)
    {
        var made = column.Add<PopupSeasonInfoStyle>();
        made.m_scrollRect = column.AddScroll("Quests").Fill(20, ListBottom, 20, ListTop);
        made.m_scrollRect.Content.Object.Add(new LineLayout { IsColumn = true, FitHeight = true, Spacing = new Vector2(12), Padding = new Vector4(0, 16, 0, 16) });
        made.m_gift = SeasonGiftItem.Template.Copy<SeasonGiftItem>(made.m_scrollRect.Content.Object);
        made.m_seasonTrackNormal = SeasonTrack.AddTo(column, hasChest);
        made.m_seasonTrackNormal.Object.Anchor(0.5f, 1).At(0, TrackPlace);
        made.m_challengePanel = ChallengePanel.Template.Copy<ChallengePanel>(column);
        made.m_challengePanel.Object.Anchor(0.5f, 0).At(0, 148);
        made.m_buttonClose = column.AddCloseButton(OnCloseButtonPressed).At(-62, -92).Object;
        m_styles.Add(new SeasonInfoStyleMeta(style, made));
        return made;
    }

    /// <summary>Under water in a season, at home otherwise. Where nobody stands on the stage, the great chest does.</summary>
    private void UpdateStyle()
    {
        foreach (var (style, container) in m_styles)
        {
            container.Object.SetActive(style == m_style);
            if (style == m_style)
                m_currentStyle = container;
        }

        bool isAtHome = m_onlyLinearCampaignData.IsOffSeason;
        m_background.Sprite = Pictures.Get(isAtHome ? "seasons/screen_island" : "seasons/screen_reef");
        m_stage.Sprite = Pictures.Get(isAtHome ? "seasons/stage_island" : "seasons/stage_reef");
        m_reef.SetActive(!isAtHome);
        m_island.SetActive(isAtHome);
        m_grandChest.DestroyAllChildren(immediately: true);
        if (m_hatchlingId.Length == 0)
            Player.GameData.Instance?.GetChestData(Player.ChestType.OffSeasonGrand)?.templateUI.Copy(m_grandChest);
    }
}
