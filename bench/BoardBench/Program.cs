using System.Diagnostics;
using System.Runtime;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.BoardView;
using Plumora.Game.Level;

// Plays a full board of 9 by 9 by itself and measures the frames in which something falls, bursts or flies.
// "headless" leaves the window out; "slow" tells of each frame above 4 ms what the board did.
bool isHeadless = args.Contains("headless");
const int Frames = 1500;
var own = new List<double>(Frames);
var whole = new List<double>(Frames);
long bytes = 0;
int collections = 0;
int moves = 0;
bool wasIdle = true;
bool isTold = false;

using var world = new World();
if (isHeadless)
{
    Start();
    var list = new DrawList();
    while (own.Count < Frames)
    {
        long start = Stopwatch.GetTimestamp();
        world.Step();
        list.Build(world);
        Count(Stopwatch.GetElapsedTime(start).TotalSeconds, 0);
    }

    Report();
    return;
}

using var window = new DesktopWindow(world, "Plumora board bench", Start, new(576, 1024));
window.FrameDone += (ownSeconds, wholeSeconds) =>
{
    if (own.Count < Frames)
    {
        Count(ownSeconds, wholeSeconds);
        return;
    }

    Report();
    window.Exit();
};
window.Run();

void Start()
{
    LookRandom.Seed(1);
    world.Scenes.Register(LevelScene.Name, LevelScene.Build);
    GameManagers.Spawn();
    GameManager.Instance!.Levels = new LevelCatalogue(CreateLevel());
    GameManager.Instance.StartLevel(0);
}

static Level CreateLevel()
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

void Count(double ownSeconds, double wholeSeconds)
{
    if (LevelManager.Instance is not { m_gridView: { } view } level)
        return;
    if (level.Get<GridInput>() is { useAutoPlay: false } input)
    {
        input.useAutoPlay = true;
        input.autoMoveDelay = 0.05f;
    }

    if (!isTold && view is { HasCompletedStreakIntro: true, IsReadyForGridInput: true })
    {
        isTold = true;
        Console.WriteLine($"first move possible {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds:0} ms after the start");
    }

    // The first moves bring pictures and code into memory.
    moves += wasIdle && !view.IsIdle ? 1 : 0;
    wasIdle = view.IsIdle;
    if (wasIdle || moves < 4)
    {
        bytes = own.Count == 0 ? GC.GetAllocatedBytesForCurrentThread() : bytes;
        collections = own.Count == 0 ? GC.CollectionCount(0) : collections;
        return;
    }

    if (ownSeconds > 0.004 && args.Contains("slow"))
    {
        Console.WriteLine($"frame {world.Time.FrameCount}: {ownSeconds * 1000:0.0} ms, {view.StateName}, {view.NumberOfActions} actions, "
            + $"{GC.CollectionCount(0)} collections, {JitInfo.GetCompiledMethodCount()} methods compiled");
    }

    own.Add(ownSeconds * 1000);
    whole.Add(wholeSeconds * 1000);
}

void Report()
{
    Console.WriteLine($"{moves} moves, {own.Count} busy frames, {(GC.GetAllocatedBytesForCurrentThread() - bytes) / own.Count} bytes a frame, "
        + $"{GC.CollectionCount(0) - collections} collections, longest pause {GC.GetGCMemoryInfo().PauseDurations[0].TotalMilliseconds:0.0} ms");
    Tell("steps, layout and draw list", own);
    if (!isHeadless)
        Tell("with drawing", whole);
}

static void Tell(string what, List<double> milliseconds)
{
    milliseconds.Sort();
    Console.WriteLine($"{what}: median {milliseconds[milliseconds.Count / 2]:0.00} ms, "
        + $"99th percentile {milliseconds[milliseconds.Count * 99 / 100]:0.00} ms");
}
