using System.Collections;
using Plumora.Engine;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Island;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.App;

/// <summary>
/// Plays the player's next level once where nobody sees it, and comes home from it. Code is made ready when it is first used, and pictures are read when they
/// are first asked for; the first level of a run and the first way home would wait for all of that.
/// </summary>
public static class Rehearsal
{
    private const int FramesOfPlay = 300;
    private const int FramesAtHome = 120;
    private const int PicturesAFrame = 3;
    private const int Residents = 2;

    // Until then every core has enough to do with the screen itself.
    private const float SecondsForScreen = 0.5f;

    // Drawing is code, too.
    private const int FramesBetweenDrawings = 20;

    /// <summary>Begins beside the game, once a screen stands that the player looks at for a while.</summary>
    public static void BeginOnFirstScreen()
    {
        var world = World.Current;
        world.Scenes.Loaded += OnLoaded;

        void OnLoaded(string scene)
        {
            if (scene is GameManager.BootScene or GameManager.EmptyScene || scene == GameManager.StartScene && StartScreen.IsPassedThrough)
                return;
            world.Scenes.Loaded -= OnLoaded;
            if (scene != LevelScene.Name)
                GameManager.Instance?.StartRoutine(BeginSoon());
        }

        IEnumerator BeginSoon()
        {
            yield return Wait.RealSeconds(SecondsForScreen);
            FigureLibrary.Prepare(SkeletonCustomSkin.Rig);
            Begin(world, GameProgress.Instance?.LastLevelIndex ?? 0, GameManager.Instance?.RoomIndex ?? 0);
        }
    }

    /// <summary>
    /// In a world that has nothing in common with the player's. Answers with the names of the pictures that were shown; those of the
    /// level are told of before the way home.
    /// </summary>
    public static IReadOnlyCollection<string> Play(int levelIndex, int roomIndex, Action<IReadOnlyCollection<string>>? won = null)
    {
        using var world = new World();
        GameManagers.Spawn();
        world.Step();
        var game = GameManager.Instance!;
        game.PrepareLevel(Math.Min(levelIndex, game.LevelsCount - 1), isSafetyNetEnabled: false);
        var popups = PopupManager.Instance!;
        var before = popups.GetPopup<PopupLevelInfo>()!;
        before.Open(null, null);
        world.StepUntil(() => before.IsOpened);
        before.OnPlay();
        world.StepUntil(static () => LevelManager.Instance is { IsPlayerMoveState: true, m_gridView.HasCompletedStreakIntro: true });
        LevelManager.Instance?.Get<GridInput>()?.useAutoPlay = true;
        Watch(world, FramesOfPlay);
        world.StepUntil(static () => LevelManager.Instance is { IsPlayerMoveState: true });
        LevelManager.Instance?.CheatWinLevel(0);
        world.StepUntil(() => popups.IsPopupOpen<PopupLevelComplete>());
        world.Step();
        won?.Invoke([.. Pictures.Known]);
        popups.CloseAllPopups();
        game.RoomIndex = roomIndex;
        foreach (var resident in (GameConfig.GetRoomConfig(roomIndex)?.roomHatchlings ?? []).Take(Residents))
            Inventory.Instance!.AddHatchlingItem(resident.hatchling!, isNew: false);
        game.GoToIsland(fromLevel: true, fromQuestIsland: false);
        world.StepUntil(static () => IslandMenus.Instance != null && !PopupManager.Instance!.Transition.IsActive);
        Watch(world, FramesAtHome);
        return Pictures.Known;
    }

    private static void Watch(World world, int frames)
    {
        var drawing = new DrawList();
        for (int i = 0; i < frames; i++)
        {
            world.Step();
            if (i % FramesBetweenDrawings == 0)
                drawing.Build(world);
        }
    }

    private static void Begin(World world, int levelIndex, int roomIndex) => new Thread(() =>
    {
        Log.Sink = static (_, _) => { };
        try
        {
            Take(Play(levelIndex, roomIndex, Take));
        }
        catch (Exception fault)
        {
            Log.Sink = null;
            Log.Warning($"Rehearsal :: {fault}");
        }

        void Take(IReadOnlyCollection<string> pictures) => world.Post(() => GameManager.Instance?.StartRoutine(Read(pictures)));
    })
    {
        Name = nameof(Rehearsal),
        IsBackground = true,
    }.Start();

    private static IEnumerator Read(IReadOnlyCollection<string> pictures)
    {
        foreach (string[] some in pictures.Chunk(PicturesAFrame))
        {
            foreach (string picture in some)
                Pictures.Get(picture);
            yield return null;
        }
    }
}
