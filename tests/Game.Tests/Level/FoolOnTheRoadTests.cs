using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Level;

/// <summary>Somebody presses whatever there is, on the island, in levels and between them. Then somebody with sense has to get on.</summary>
public sealed class FoolOnTheRoadTests : IDisposable
{
    private static readonly string s_field = string.Join('/', Enumerable.Repeat("? ? ? ? ? ?", 6));

    private readonly GameStage m_stage = new();
    private readonly List<string> m_done = [];

    public void Dispose() => m_stage.Dispose();

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Nobody_gets_stuck_between_levels(int seed)
    {
        const int Rounds = 9, Follies = 25, LevelsWon = 30;
        var fool = new Random(seed);
        m_stage.Start();
        SoundSystem.Create();
        m_stage.Progress.SetLastLevelIndex(LevelsWon);
        TutorialBase.SetPersistentProgress(TutorialBase.GetTutorialFlagsForLevelProgress(LevelsWon));
        GameManager.Instance!.Levels = new LevelCatalogue([.. Enumerable.Range(0, LevelsWon + 60).Select(CreateShortLevel)]);
        GameManager.Instance.PrepareLevelToStart(true);
        m_stage.World.Scenes.LoadNow("ch1");
        m_stage.World.StepSeconds(1);
        for (int round = 0; round < Rounds; round++)
        {
            for (int i = 0; i < Follies; i++)
                Meddle(fool);
            GoOn();
        }
    }

    private static Board.Level CreateShortLevel(int index) => GameStage.CreateLevel(s_field, level =>
    {
        level.assetName = "short" + index;
        level.levelParams.turns = 2 + index % 6;
        level.levelParams.initialSeed = -1 - index;
        level.levelParams.objectives = [new LevelObjective { tileObjectType = TileObject.Type.Matchable1 + index % 3, count = 2 + index % 5 }];
    });

    private static List<Button> ButtonsOf(SceneObject root) => root.GetAllBelow<Button>().FindAll(static button => button.Object.IsActive && button.CanAct);

    private void Meddle(Random fool)
    {
        var screen = m_stage.World.Screen;
        switch (fool.Next(12))
        {
            case < 5 when m_stage.World.Scenes.Roots.SelectMany(ButtonsOf).ToList() is { Count: > 0 } buttons:
                Press(buttons[fool.Next(buttons.Count)]);
                break;
            case 5:
                m_stage.PressBack();
                break;
            case 6:
                m_stage.World.Pause(true);
                m_stage.World.Pause(false);
                break;
            case 7:
                screen.Resize(fool.Next(400, 1600), fool.Next(500, 1100));
                break;
            case 8:
                m_stage.TapScreen(new Vector2(fool.Next((int)screen.Width), fool.Next((int)screen.Height)));
                break;
            default:
                MakeMove();
                break;
        }

        m_stage.World.StepSeconds(fool.Next(4) switch { 0 => 0.02, 1 => 0.3, 2 => 1, _ => 2.5 });
    }

    private void Press(Button button)
    {
        m_done.Add(button.Name);
        m_stage.Tap(button.Rect);
    }

    private bool MakeMove()
    {
        if (LevelManager.Instance is not { IsPlayerMoveState: true, m_gameLogic.Suggestion: { } move, m_gridView.IsReadyForGridInput: true } level
            || m_stage.Popups is not { IsAnyOverlayOpen: false, Transition.IsActive: false })
        {
            return false;
        }

        int turn = level.TurnCounter;
        m_stage.Swipe(move.SwitchFirstX, move.SwitchFirstY, move.SwitchSecondX - move.SwitchFirstX, move.SwitchSecondY - move.SwitchFirstY);
        m_stage.World.StepSeconds(0.3);
        return level.TurnCounter > turn || !level.IsPlayerMoveState;
    }

    /// <summary>Whatever is open, the main buttons lead to a move in the end.</summary>
    private void GoOn()
    {
        for (int i = 0; i < 90; i++)
        {
            CheckWhenAtRest();
            if (MakeMove())
                return;
            var popup = m_stage.Popups.PopupRoot.GetAllBelow<PopupBase>().FindLast(static popup => popup.IsOpened);
            var ways = (popup != null ? ButtonsOf(popup.Object) : [.. m_stage.World.Scenes.Roots.SelectMany(ButtonsOf).Where(static button => button.IsMain)])
                .OrderBy(static button => !button.IsMain).ToList();
            if (popup != null && i % 5 == 4)
                m_stage.PressBack();
            else if (ways.Count > 0)
                Press(ways[i / 5 % ways.Count]);
            m_stage.World.StepSeconds(2);
        }

        Assert.Fail("There is no way on after " + string.Join(", ", m_done.TakeLast(60)));
    }

    private void CheckWhenAtRest()
    {
        if (m_stage.Popups is not { IsAnyOverlayOpen: false, IsAnyPopupOpen: false, IsAnyPopupOpening: false, Transition.IsActive: false, IsGlobalInputBlocked: false })
            return;
        Assert.Equal(1, m_stage.World.Time.TimeScale);
        Assert.Equal(
            [AudioWrapper.Instance.GetCurrentMusicEventName()],
            SoundSystem.Instance!.Bank.Events.Where(static sound => sound.Group.StartsWith("MUSIC") && AudioWrapper.Instance.isEventActive(sound.Name, null)).Select(static sound => sound.Name));
        var bar = m_stage.Popups.StatusBar;
        Assert.Equal(LevelManager.Instance == null, bar.Object.IsActive);
        if (LevelManager.Instance != null)
            return;
        Assert.Equal((m_stage.Inventory.GetHardCoins(), m_stage.Inventory.GetBirdCoins()), (Shown("Gems"), Shown("Coins")));

        int Shown(string name) => bar.Object.FindDeep(name)!.Get<StatusBarCounter>()!.ActualAmount;
    }
}
