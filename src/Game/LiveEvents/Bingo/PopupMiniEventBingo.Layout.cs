/*
 * Builds the bingo popup in code. The template's factory lays out the panel and calls the Add
 * methods, which create the parts and keep them in fields: card, shell with its counter,
 * hatchling, wave and flying effects. Their order matters where one part needs another: AddEffects
 * aims the gift shell at m_shell, which AddShell must have made. SetNumber and ShowSign then serve
 * the running popup, and the server coroutines play the shell, the ball and the wave through these
 * fields.
 */
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class PopupMiniEventBingo
{
    private const float PanelWidth = 1080;
    private const float PanelHeight = 1690;
    private const float Margin = 30;
    private const float CardScale = 1.08f;
    private const float BallSide = 128;
    /// <summary>
    /// Both the wave's height and the distance by which it is lowered, so that it hides completely
    /// below the edge.
    /// </summary>
    private const float WaveHeight = 1760;

    private SceneObject m_buttonClose = null!;
    private Label m_bingoTitle = null!;
    private Label m_bottomText = null!;
    private BingoGrid m_bingoGrid = null!;
    private SceneObject m_rewardRow = null!;
    private SkeletonHatchlingGraphic m_hatchling = null!;
    private UITooltipSpawner m_tooltipText = null!;
    private ClipPlayer m_shell = null!;
    private Button m_shellButton = null!;
    private SceneObject m_counterPanel = null!;
    private Label m_tokenCounter = null!;
    private SceneObject m_buyMoreToken = null!;
    private Animator m_fingerPointer = null!;
    private SceneObject m_loadingSpinner = null!;
    private SceneObject m_bingoSign = null!;
    private PathMover m_wave = null!;
    private UIFlyingObject m_tutorialFlyingShell = null!;
    /// <summary>
    /// Sends a copy of m_ball to the tile that was opened.
    /// </summary>
    private UIFlyingObject m_flyingBallRoot = null!;
    private SceneObject m_ball = null!;
    private Label m_flyingBallText = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupMiniEventBingo>(static popup =>
    {
        popup.m_isFullScreen = true;
        popup.m_customSounds = true;
        popup.m_hideStatusBar = true;
        popup.ComesFromBelow();
        popup.m_roomAbove = 130;
        var made = popup.Object.Sized(PanelWidth, PanelHeight).At(0, -50);
        made.AddPicture("Sea", "island/sea").Blocking().Object.Add<CoverWindow>();
        made.AddShore([.. ShoreThing.Read("shores/1_beach").Where(static thing => !thing.Front)]);
        made.AddPanel();
        var shore = made.AddPicture("Shore", "bingo/shore").Fill(Margin, 34, Margin, 28).Object;
        popup.AddCard(shore);
        // Five chests of 194 and four gaps of 2 make 978, which fits the shore's 1080 - 2 * 30 =
        // 1020.
        popup.m_rewardRow = shore.AddRow("Rewards", 2).Anchor(0.5f, 1).At(0, -272).Sized(5 * BingoReward.Width + 8, BingoReward.Height).Object;
        popup.AddShell(shore);
        popup.AddHost(shore);
        popup.AddWave(shore);
        made.AddPanelFrame();
        popup.AddEffects(made);
        MiniEventTimer.AddTo(made, QuestConfig.MiniEventType.Bingo, 46).Anchor(0.5f, 1).At(0, -112).Sized(300, 60);
        popup.AddTeamButtons(made);
        popup.m_bottomText = made.AddLabel("Info", "", 44, Kit.Cream).Anchor(0.5f, 0).At(0, 84).Sized(900, 70).Outlined(Color.FromHex("1F6F86"), 7);
        popup.m_bottomText.BestFit = true;
        popup.m_bingoTitle = made.AddTitle("TID_BINGO_TITLE", 760);
        popup.m_buttonClose = made.AddCloseButton(popup.OnCloseButtonPressed).Object;
    });

    private void AddCard(SceneObject shore)
    {
        var board = shore.AddPicture("Card", "bingo/board").Anchor(0.5f, 1).At(0, -834).Sized(816, 816).Object;
        // Five tiles of 128 make 640, and 691 after scaling, on a board of 816.
        m_bingoGrid = board.AddBox("Cells").Sized(0, 0).Scaled(CardScale).Add<BingoGrid>();
    }

    private void AddShell(SceneObject shore)
    {
        var shell = m_shellButton = shore.AddButton("Shell", null, OpenBingoSlot).Anchor(0.5f, 0).At(50, 256).Sized(400, 270);
        // The button's own picture is made invisible; what the player sees is the clam inside it.
        shell.Get<Picture>()!.Color = Color.White.WithAlpha(0);
        var clam = shell.Content!.Object.AddBox("Clam").At(0, -6).Sized(360, 240).Scaled(0.88f);
        clam.AddPicture("Glow", "ui/glow", Color.FromHex("FFF0B0")).Sized(560, 480);
        // The roof is pinned at its lower edge and the lid at its upper edge, so a turn or stretch
        // starts from there.
        clam.AddPicture("Roof", "bingo/shell_roof").Anchor(0.5f, 0.5f).Pivot(0.5f, 0).At(0, 8);
        clam.AddPicture("Bowl", "bingo/shell_bowl").At(0, -42);
        clam.AddPicture("Lid", "bingo/shell_lid").Anchor(0.5f, 0.5f).Pivot(0.5f, 1).At(0, 76);
        clam.Add(new Animator()).Load("seaShell");
        m_shell = clam.Add<ClipPlayer>();

        m_counterPanel = shore.AddPicture("Counter", "ui/counter").Anchor(1, 0).At(-140, 262).Sized(200, 92).Object;
        m_counterPanel.AddPicture("Icon", "pieces/token_bingo").Anchor(0, 0.5f).At(24, 4).Sized(100, 100);
        m_tokenCounter = m_counterPanel.AddLabel("Text", "", 56, Kit.Cream).Fill(70, 8, 16, 0).Outlined(Kit.Brown, 7);
        m_tokenCounter.Wrap = false;
        m_buyMoreToken = m_counterPanel.AddPicture("More", "ui/button_round_green").Anchor(1, 0.5f).At(-14, -2).Sized(74, 80).Breathing(0.08f, 0.6f).Hidden().Object;
        m_buyMoreToken.AddPicture("Plus", "icons/plus").Sized(48, 48).At(0, 5);
        // Both the plus and the shell end in OpenBingoSlot, so a change there reaches both.
        m_buyMoreToken.Add(new Button()).Clicked += OpenBingoSlot;
    }

    private void AddHost(SceneObject shore)
    {
        m_hatchling = shore.AddBox("Host").Anchor(0, 0).At(196, 300).Sized(270, 270).Add<SkeletonHatchlingGraphic>();
        m_tooltipText = shore.AddBox("Speech").Anchor(0, 0).At(236, 452).Sized(10, 10).Add(new UITooltipSpawner
        {
            m_openDirection = UITooltipItem.OpenDirection.Up, m_tooltipWidth = 440, m_tooltipTextColor = Kit.Brown, m_tooltipTextSize = 44, m_tooltipDuration = 0,
        });
        var finger = shore.AddBox("Finger").Anchor(0.5f, 0).At(-150, 210).Sized(0, 0);
        // The tilt belongs to the hand and the animator to the box around it, so moving the box
        // leaves the tilt alone.
        finger.AddPicture("Hand", "icons/hand").Sized(170, 170).Transform.LocalAngle = -58;
        m_fingerPointer = finger.Add(new Animator()).Load("shellPointer");
    }

    /// <summary>It comes up from the sea, waits over the card until that is new, and runs back.</summary>
    private void AddWave(SceneObject shore)
    {
        var beach = shore.AddBox("Beach").Fill();
        beach.Add<Clip>();
        var path = beach.AddBox("Path").Fill();
        // Nodes hold the wave's centre, measured from the lower edge. Sea and Back lie at -1760 +
        // 880 = -880, where the wave's top just touches that edge. Up lies at -40 + 880 = 840, so
        // the wave reaches from -40 to 1720 and covers the shore, which is 1690 - 34 - 28 = 1628
        // high.
        foreach (var (name, y, speed, ease) in ((string, float, float, Ease)[])[("Sea", -WaveHeight, 1, Ease.Linear), ("Up", -40, 13, Ease.OutCubic), ("Back", -WaveHeight, 11, Ease.InCubic)])
            path.AddBox(name).Anchor(0.5f, 0).At(0, y + WaveHeight / 2).Sized(0, 0).Add(new PathNode { Speed = speed, Ease = ease });
        // Pausing at the top is what ends the first wait in CoWash; a second Play sends the wave
        // back. The lambda reads m_wave when it runs, so it may be set before the field is filled.
        path.Find("Up")!.Get<PathNode>()!.OnReached = () => m_wave.TogglePause();
        m_wave = beach.AddPicture("Wave", "bingo/wave").Anchor(0.5f, 0).Sized(1180, WaveHeight).Hidden().Object.Add(new PathMover { PathRoot = path });
    }

    private void AddEffects(SceneObject made)
    {
        m_ball = made.AddBox("Ball").Anchor(0.5f, 0).At(50, 330).Sized(BallSide, BallSide);
        m_flyingBallText = DressBall(m_ball);
        // The copy takes its number from m_flyingBallText as it is made, so SetNumber must come
        // before Play.
        m_flyingBallRoot = m_ball.Add(new UIFlyingObject
        {
            m_sourceTransform = m_ball.Rect, m_template = new Template("Ball", copy => DressBall(copy.Sized(BallSide, BallSide)).Text = m_flyingBallText.Text, isRect: true),
            SpawnCount = 1, FlyTime = 0.8f, m_trailTime = 0, m_spawnDelay = 0, m_maxStartSpread = 0, m_flySpreadOffset = 2.2f,
        });
        var source = made.AddBox("Gift").Anchor(0, 0).At(150, 470).Sized(0, 0);
        // The target is fixed here, unlike the ball's, which changes with the opened cell.
        m_tutorialFlyingShell = source.Add(new UIFlyingObject
        {
            m_sourceTransform = source.Rect, m_template = new Template("Shell", static copy => copy.AddPicture("Shell", "pieces/token_bingo").Sized(150, 150), isRect: true),
            SpawnCount = 1, FlyTime = 0.9f, m_trailTime = 0, m_spawnDelay = 0, m_maxStartSpread = 0, m_flySpreadOffset = 2.6f, TargetTransform = m_shell.Rect,
        });
        m_bingoSign = made.AddPicture("Sign", "bingo/sign").At(0, 40).Sized(840, 360).Hidden().Object;
        m_bingoSign.AddText("Text", "TID_BINGO_SIGN", 170, Kit.Cream).Fill(60, 30, 60, 20).Outlined(Color.FromHex("8E2A1F"), 12).BestFit = true;
        m_loadingSpinner = made.AddPicture("Spinner", "ui/spinner").At(0, -20).Hidden().Object;
        m_loadingSpinner.Add(new Spin { DegreesPerSecond = -220 });
    }

    /// <summary>
    /// Dresses both the resting ball and its flying copy, so they look alike, and returns the label
    /// for the number.
    /// </summary>
    private static Label DressBall(SceneObject made)
    {
        made.AddPicture("Ball", "bingo/ball").Fill();
        var text = made.AddLabel("Number", "", 50, Kit.Brown).Fill(24, 30, 24, 22);
        text.Wrap = false;
        return text;
    }

    private void SetNumber(int number) => m_flyingBallText.Text = number.ToString(CultureInfo.InvariantCulture);

    private void ShowSign(bool isShown)
    {
        m_bingoSign.SetActive(isShown);
        if (!isShown)
            return;
        // Starts small again each time, since the last showing left it at full size; OutBack
        // overshoots 1 a little before it settles.
        m_bingoSign.Transform.SetScale(0.2f);
        m_bingoSign.ScaleTo(1, 0.45f).SetEase(Ease.OutBack);
        ParticleEffect.Spawn("bingo_won", m_bingoSign.Transform.Position, m_bingoSign);
    }
}
