using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class PopupTreasureHunt
{
    private const float BoardHeight = -64;

    /// <summary>The stones from the start on, counted from the middle of the island.</summary>
    private static readonly Vector2[] s_road =
    [
        new(0, -403), new(-136, -444), new(-277, -451), new(-395, -387), new(-412, -253), new(-337, -133), new(-313, -1), new(-382, 122),
        new(-424, 251), new(-376, 381), new(-248, 437), new(-118, 390), new(16, 347), new(146, 392), new(279, 436), new(397, 379),
        new(421, 245), new(353, 124), new(300, 0), new(362, -122), new(424, -246), new(396, -380), new(279, -446), new(139, -426),
    ];


    private readonly List<TreasureHuntStepItem> listNoteToMove = [];
    private readonly Curve m_jumpCurve = new((0, 0), (0.25f, 0.75f), (0.5f, 1), (0.75f, 0.75f), (1, 0));

    private SceneObject m_board = null!;
    private SkeletonHatchlingGraphic m_hatchling = null!;
    private HuntChest m_chest = null!;
    private Figure m_dice = null!;
    private AvatarDisplayR760 m_avatarDisplay = null!;
    private Label m_diceText = null!, m_pointText = null!, m_textLapValue = null!, m_playerNameText = null!, m_winStreakText = null!, m_rankText = null!;
    private SceneObject m_textLapIncrease = null!;
    private Button m_goButton = null!;
    private SceneObject m_inputBlock = null!;
    private SceneObject m_scoreFlyTarget = null!;
    private TreasureHuntBoardRewarditem m_randomRewardItem = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupTreasureHunt>(static popup =>
    {
        popup.m_hideStatusBar = true;
        popup.m_overlayType = PopupManager.OverlayType.Invisible;
        popup.ComesFromBelow();
        popup.m_moveInEasing = Ease.OutQuart;
        var made = popup.Object.Fill();
        AddSea(made);
        popup.AddIsland(made);
        popup.AddHead(made);
        popup.AddPlayer(made);
        popup.AddControls(made);
        popup.AddWhatFlies(made);
    });

    private static void AddSea(SceneObject made)
    {
        made.AddPicture("Sea", "island/sea").Blocking().Object.Add<CoverWindow>();
        made.AddBox("Waters").Sized(0, 0).AddThings(ShoreThing.Read("shores/treasureHunt/sea"));
    }

    private void AddIsland(SceneObject made)
    {
        m_board = made.AddPicture("Island", "treasureHunt/island").At(0, BoardHeight).Object;
        AddPalm(-196, 214, 1, 0);
        AddPalm(206, -262, 0.86f, 0.4f);
        m_board.AddPicture("Bush", "backgrounds/bush_1").At(-176, -270).Sized(190, 88);
        m_board.AddPicture("Rocks", "backgrounds/rocks").At(196, 226).Sized(150, 84);
        var crab = m_board.AddPicture("Crab", "backgrounds/crab").At(30, -262).Sized(84, 54);
        crab.Object.Add(new Sway { Way = new Vector2(46, 0), Seconds = 9 });
        m_chest = HuntChest.AddTo(m_board, OnClickChest).At(0, 20);
        for (int i = 0; i < s_road.Length; i++)
            listNoteToMove.Add(TreasureHuntStepItem.AddTo(m_board, i).At(s_road[i].X, s_road[i].Y));
        m_dice = m_board.AddCharacter("dice", "basic", "Roll_A_To_1").At(0, -186).Scaled(0.9f).Hidden();
        m_hatchling = m_board.AddBox("Hatchling").Pivot(0.5f, 0).Sized(190, 190).Add<SkeletonHatchlingGraphic>();

        void AddPalm(float x, float y, float scale, float phase)
        {
            var palm = m_board.AddBox("Palm").At(x, y).Scaled(scale);
            palm.AddPicture("Trunk", "backgrounds/palm_trunk").Sized(34, 170);
            palm.AddPicture("Crown", "backgrounds/palm_crown").At(4, 84).Sized(230, 150).Object.Add(new Sway { Degrees = 3, Seconds = 3.6f, Phase = phase });
        }
    }

    private void AddHead(SceneObject made)
    {
        made.AddBox("Head").Anchor(0.5f, 1).At(0, -104).Sized(0, 0).AddTitle("TID_TREASUREHUNT_TITLE", 700);
        var time = made.AddPicture("Time", "ui/counter").Anchor(0.5f, 1).At(0, -210).Sized(320, 78).Object;
        time.AddPicture("Clock", "icons/clock").Anchor(0, 0.5f).At(38, 2).Sized(76, 76);
        MiniEventTimer.AddTo(time, QuestConfig.MiniEventType.TreasureHunt, 40).Fill(66, 6, 14, 4);
        var info = made.AddButton("Info", "ui/button_round", OnClickInfo).Anchor(0.5f, 1).At(-478, -112).Scaled(0.84f);
        info.Content!.Object.AddPicture("Icon", "icons/info").Sized(86, 86).At(0, 4);
        made.AddCloseButton(OnCloseButtonPressed).Anchor(0.5f, 1).At(478, -112);
    }

    private void AddPlayer(SceneObject made)
    {
        var plate = made.AddPicture("Player", "ui/chip", Color.FromHex("FFF6E4")).Anchor(0.5f, 1).At(0, -330).Sized(1060, 160).Object;
        m_avatarDisplay = AvatarDisplayR760.AddTo(plate, "Picture", 138).Anchor(0, 0.5f).At(92, 2);
        m_playerNameText = plate.AddText("Name", "TID_TREASUREHUNT_YOU", 46, Kit.Brown).Span(0, 0.5f, 1, 1, 180, 2, 340, 18);
        m_playerNameText.Align = TextAlign.Left;
        m_playerNameText.BestFit = true;
        m_playerNameText.Wrap = false;
        m_rankText = AddValue("Rank", "icons/trophy", 210);
        m_winStreakText = AddValue("Streak", "icons/streak", 380);
        m_textLapValue = AddValue("Lap", "backgrounds/pennant", 530);
        var points = plate.AddPicture("Points", "ui/counter").Anchor(1, 0.5f).At(-176, 0).Sized(290, 104).Object;
        m_scoreFlyTarget = points.AddPicture("Star", "icons/star").Anchor(0, 0.5f).At(42, 4).Sized(108, 108).Object;
        m_pointText = points.AddLabel("Text", "0", 60, Kit.Cream).Fill(92, 8, 22, 2).Outlined(Kit.Brown, 7);
        m_pointText.BestFit = true;
        m_pointText.Wrap = false;

        Label AddValue(string name, string icon, float x)
        {
            plate.AddPicture(name, icon).Anchor(0, 0.5f).At(x, -32).Sized(58, 58).PreserveAspect = true;
            var value = plate.AddLabel(name + " value", "", 42, Kit.SoftBrown).Anchor(0, 0.5f).Pivot(0, 0.5f).At(x + 38, -32).Sized(112, 56);
            value.Align = TextAlign.Left;
            value.Wrap = false;
            return value;
        }
    }

    private void AddControls(SceneObject made)
    {
        var board = made.AddButton("Board", "ui/button_round", OnClickLeaderboard).Anchor(0.5f, 0).At(-440, 170);
        board.Content!.Object.AddPicture("Icon", "icons/trophy").Sized(96, 96).At(0, 8).PreserveAspect = true;
        m_goButton = made.AddTextButton("Roll", "TID_TREASUREHUNT_ROLL", OnClickGo, width: 470).Anchor(0.5f, 0).At(-80, 170).Breathing();
        var more = made.AddButton("Dice", "ui/counter", OnClickMoreDice).Anchor(0.5f, 0).At(368, 170).Sized(320, 124);
        var face = more.Content!.Object;
        face.AddPicture("Icon", "icons/treasure_hunt_dice").Anchor(0, 0.5f).At(48, 6).Sized(136, 136);
        m_diceText = face.AddLabel("Text", "", 66, Kit.Cream).Fill(112, 12, 88, 4).Outlined(Kit.Brown, 8);
        m_diceText.BestFit = true;
        m_diceText.Wrap = false;
        var plus = face.AddPicture("More", "ui/button_round_green").Anchor(1, 0.5f).At(-34, 0).Sized(96, 104).Object;
        plus.AddPicture("Plus", "icons/plus").Sized(60, 60).At(0, 6);
    }

    private void AddWhatFlies(SceneObject made)
    {
        m_textLapIncrease = made.AddPicture("Lap", "ui/title_ribbon").At(0, 330).Sized(1100, 220).Hidden().Object;
        var text = m_textLapIncrease.AddText("Text", "TID_TREASUREHUNT_LAP_INFO", 54, Kit.Cream).Fill(170, 58, 170, 36).Outlined(Color.FromHex("2B6A80"), 7);
        text.BestFit = true;
        m_randomRewardItem = TreasureHuntBoardRewarditem.AddTo(made, "Surprise").Hidden();
        m_inputBlock = made.AddPicture("Block", null, Color.Clear).Blocking().Hidden().Object;
        m_inputBlock.Add<CoverWindow>();
    }
}
