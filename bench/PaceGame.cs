using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.BoardView;
using Plumora.Game.Level;

namespace Plumora.Bench;

/// <summary>The first moves of a level, made by the game itself without a window, and how long each kept the player waiting.</summary>
internal sealed class PaceGame
{
    private const int Moves = 14;
    private const float LongestLevel = 150;

    private readonly Dictionary<string, float> m_secondsOfStates = [];
    private readonly List<string> m_told = [];
    private readonly List<(string State, float Seconds)> m_course = [];
    private readonly bool m_isTelling;
    private float m_moved = -1;
    private int m_turns;

    /// <summary>
    /// A level is a number of the saga, a map or a level file. The first game begins as its author wants it, the others on
    /// boards of their own.
    /// </summary>
    public PaceGame(string wanted, int game, bool isTelling = false)
    {
        m_isTelling = isTelling;
        Log.Sink = static (_, _) => { };
        LookRandom.Seed(game + 1);
        using var world = new World();
        world.Scenes.Register(LevelScene.Name, LevelScene.Build);
        GameManagers.Spawn();
        var manager = GameManager.Instance!;
        bool isOfSaga = int.TryParse(wanted, out int number);
        if (!isOfSaga)
            manager.Levels = new LevelCatalogue(LevelStore.Read(wanted));
        Name = isOfSaga ? manager.Levels.GetSagaLevelName(number - 1) ?? "" : Path.GetFileNameWithoutExtension(wanted);
        manager.PlayLevel(Math.Max(0, number - 1));
        var start = manager.GetCurrentLevel(true)!.levelParams;
        if (game > 0 || start.initialSeed >= 0)
            start.initialSeedList = [game];
        while (Waits.Count < Moves && world.Time.Time < LongestLevel && LevelManager.Instance?.StateName is not ("LevelCompleted" or "LevelFailed"))
        {
            world.Step();
            if (LevelManager.Instance is { m_gridView: { } view } level)
                Watch(world, level, view);
        }
    }

    public string Name { get; }

    public List<float> Waits { get; } = [];

    /// <summary>What the board did during each wait, one thing after another.</summary>
    public List<string> Courses { get; } = [];

    /// <summary>What the board played in the longest wait, tenth of a second by tenth of a second.</summary>
    public string Longest { get; private set; } = "";

    /// <summary>How long all waits together spent in each state of the board.</summary>
    public IReadOnlyDictionary<string, float> SecondsOfStates => m_secondsOfStates;

    private void Watch(World world, LevelManager level, GridView view)
    {
        if (level.Get<GridInput>() is { useAutoPlay: false } input)
        {
            input.useAutoPlay = true;
            input.autoMoveDelay = 0;
        }

        float now = world.Time.Time;
        if (m_moved >= 0 && level.IsPlayerMoveState && view.IsReadyForGridInput)
        {
            Waits.Add(now - m_moved);
            Courses.Add(string.Join(", ", m_course.Select(static part => $"{part.State} {part.Seconds:0.00}")));
            foreach (var (state, seconds) in m_course)
                m_secondsOfStates[state] = m_secondsOfStates.GetValueOrDefault(state) + seconds;
            if (m_isTelling && Waits[^1] >= Waits.Max())
                Longest = string.Join('\n', m_told);
            m_moved = -1;
        }

        if (level.TurnCounter != m_turns)
        {
            m_turns = level.TurnCounter;
            m_moved = now;
            m_told.Clear();
            m_course.Clear();
        }

        if (m_moved < 0)
            return;
        if (m_course is [.., var current] && current.State == view.StateName)
            m_course[^1] = (current.State, current.Seconds + world.Time.Delta);
        else
            m_course.Add((view.StateName, world.Time.Delta));
        if (m_isTelling && (int)(now * 10) != (int)((now - world.Time.Delta) * 10))
            m_told.Add($"{now - m_moved,5:0.0} {level.StateName} {view.StateName}\n{view.GetActionsInfo()}");
    }
}
