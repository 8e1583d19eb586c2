using System.Collections;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.App;

/// <summary>
/// Plays the player's next level once where nobody sees it. Code is made ready when it is first used, and pictures are read when they
/// are first asked for; the first level of a run would wait for all of that.
/// </summary>
public static class Rehearsal
{
    private const int FramesOfPlay = 300;
    private const int PicturesAFrame = 3;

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
                Begin(world, GameProgress.Instance?.LastLevelIndex ?? 0);
        }
    }

    /// <summary>In a world that has nothing in common with the player's. Answers with the names of the pictures that were shown.</summary>
    public static IReadOnlyCollection<string> Play(int levelIndex)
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
        for (int i = 0; i < FramesOfPlay; i++)
            world.Step();
        world.StepUntil(static () => LevelManager.Instance is { IsPlayerMoveState: true });
        LevelManager.Instance?.CheatWinLevel(0);
        world.StepUntil(() => popups.IsPopupOpen<PopupLevelComplete>());
        world.Step();
        return Pictures.Known;
    }

    private static void Begin(World world, int levelIndex) => new Thread(() =>
    {
        Log.Sink = static (_, _) => { };
        try
        {
            var pictures = Play(levelIndex);
            world.Post(() => GameManager.Instance?.StartRoutine(Read(pictures)));
        }
        catch (Exception fault)
        {
            Log.Sink = null;
            Log.Warning($"Rehearsal :: {fault}");
        }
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
