using System.Diagnostics;
using System.Runtime;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.BoardView;
using Plumora.Game.Level;
using Plumora.Platform;

namespace Plumora.Bench;

internal sealed class BoardBench() : Command("board", """
    board [headless] [slow]   plays a full board of 9 by 9 by itself and measures the frames in which something falls, bursts or flies
      headless   leaves the window out
      slow       tells of each frame above 4 ms what the board did
    """)
{
    private const int Frames = 1500;

    private readonly List<double> m_own = new(Frames);
    private readonly List<double> m_whole = new(Frames);
    private bool m_isHeadless;
    private bool m_isTellingSlow;
    private long m_bytes;
    private int m_collections;
    private int m_moves;
    private bool m_wasIdle = true;
    private bool m_isTold;

    public override int Run(string[] args)
    {
        m_isHeadless = args.Contains("headless");
        m_isTellingSlow = args.Contains("slow");
        using var world = new World();
        if (m_isHeadless)
            RunHeadless(world);
        else
            RunWindow(world);
        return 0;
    }

    private void RunHeadless(World world)
    {
        Start(world);
        var list = new DrawList();
        while (m_own.Count < Frames)
        {
            long start = Stopwatch.GetTimestamp();
            world.Step();
            list.Build(world);
            Count(Stopwatch.GetElapsedTime(start).TotalSeconds, 0);
        }

        Report();
    }

    private void RunWindow(World world)
    {
        using var window = new DesktopWindow(world, "Plumora board bench", () => Start(world), new(576, 1024));
        window.FrameDone += (ownSeconds, wholeSeconds) =>
        {
            if (m_own.Count < Frames)
            {
                Count(ownSeconds, wholeSeconds);
                return;
            }

            Report();
            window.Exit();
        };
        window.Run();
    }

    private static void Start(World world)
    {
        LookRandom.Seed(1);
        world.Scenes.Register(LevelScene.Name, LevelScene.Build);
        GameManagers.Spawn();
        GameManager.Instance!.Levels = new LevelCatalogue(CreateLevel());
        GameManager.Instance.PlayLevel(0);
    }

    private static Level CreateLevel()
    {
        string row = string.Join(' ', Enumerable.Repeat("?", 9));
        var level = new Level { data = BoardText.Parse(string.Join('\n', Enumerable.Repeat(row, 9))), assetName = "bench" };
        level.levelParams.turns = 1000;
        level.levelParams.initialSeed = -7;
        level.levelParams.tileObjectWeights =
            [.. Enumerable.Range(0, 4).Select(i => new TileObjectWeight { tileObjectType = TileObject.Type.Matchable1 + i })];
        level.levelParams.objectives = [new LevelObjective { tileObjectType = TileObject.Type.Matchable1, count = 10000 }];
        return level;
    }

    private void Count(double ownSeconds, double wholeSeconds)
    {
        if (LevelManager.Instance is not { m_gridView: { } view } level)
            return;
        if (level.Get<GridInput>() is { useAutoPlay: false } input)
        {
            input.useAutoPlay = true;
            input.autoMoveDelay = 0.05f;
        }

        if (!m_isTold && view is { HasCompletedStreakIntro: true, IsReadyForGridInput: true })
        {
            m_isTold = true;
            FrameTimes.PrintSinceStart("first move possible");
        }

        // The first moves bring pictures and code into memory.
        m_moves += m_wasIdle && !view.IsIdle ? 1 : 0;
        m_wasIdle = view.IsIdle;
        if (m_wasIdle || m_moves < 4)
        {
            m_bytes = m_own.Count == 0 ? GC.GetAllocatedBytesForCurrentThread() : m_bytes;
            m_collections = m_own.Count == 0 ? GC.CollectionCount(0) : m_collections;
            return;
        }

        if (ownSeconds > 0.004 && m_isTellingSlow)
        {
            Console.WriteLine($"frame {World.Current.Time.FrameCount}: {ownSeconds * 1000:0.0} ms, {view.StateName}, {view.NumberOfActions} actions, "
                + $"{GC.CollectionCount(0)} collections, {JitInfo.GetCompiledMethodCount()} methods compiled");
        }

        m_own.Add(ownSeconds * 1000);
        m_whole.Add(wholeSeconds * 1000);
    }

    private void Report()
    {
        Console.WriteLine($"{m_moves} moves, {m_own.Count} busy frames, {(GC.GetAllocatedBytesForCurrentThread() - m_bytes) / m_own.Count} bytes a frame, "
            + $"{GC.CollectionCount(0) - m_collections} collections, longest pause {GC.GetGCMemoryInfo().PauseDurations[0].TotalMilliseconds:0.0} ms");
        FrameTimes.Print("steps, layout and draw list", m_own);
        if (!m_isHeadless)
            FrameTimes.Print("with drawing", m_whole);
    }
}
