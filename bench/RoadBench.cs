using System.Diagnostics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;
using Plumora.Platform;

namespace Plumora.Bench;

internal sealed class RoadBench() : Command("road", """
    road [576x1024] [levels]   how long levels take to load, to step while they play by themselves, and to book
    """)
{
    private const double PlaySeconds = 6;
    private const float SecondsAtHome = 4;
    private const int FirstLevel = 15;

    private readonly Stopwatch m_watch = new();
    private readonly List<double> m_loads = [], m_steps = [], m_bookings = [], m_parties = [];
    private int m_level;
    private int m_levels = 8;
    private double m_end;
    private int m_lastLevelIndex;
    private bool m_isCovered;

    public override int Run(string[] args)
    {
        System.Drawing.Size size = new(576, 1024);
        if (args.FirstOrDefault()?.Split('x') is [var width, var height])
        {
            size = new(int.Parse(width), int.Parse(height));
            args = args[1..];
        }

        if (args.Length > 0)
            m_levels = int.Parse(args[0]);
        using var world = new World();
        using var window = new DesktopWindow(world, "Plumora bench", Start, size);
        window.FrameDone += (own, _) =>
        {
            if (!Step(world, own * 1000))
                window.Exit();
        };
        window.Run();
        Console.WriteLine($"loading a level, from the covered screen to the first sight of it: {string.Join(", ", m_loads.Select(static load => $"{load:0}"))} ms");
        FrameTimes.Print("a frame of play without its drawing", m_steps);
        Console.WriteLine($"booking and saving a win: {string.Join(", ", m_bookings.Select(static booking => $"{booking:0.0}"))} ms");
        Console.WriteLine($"the frame that makes its party: {string.Join(", ", m_parties.Select(static party => $"{party:0.0}"))} ms");
        return 0;

        void Start()
        {
            GameManagers.Spawn();
            Rehearsal.BeginOnFirstScreen();
            EventManager.Connect(Events.GameManagerSceneBeforeLoading, () =>
            {
                m_watch.Restart();
                m_isCovered = true;
            });
            // From home, as players come, and late enough that nobody there leads them on.
            GameProgress.Instance!.SetLastLevelIndex(m_level = FirstLevel);
            world.Scenes.LoadNow("ch1");
            PopupManager.Instance!.Object.Delay(SecondsAtHome, () => GameManager.Instance!.PlayLevel(FirstLevel));
        }
    }

    private bool Step(World world, double milliseconds)
    {
        if (m_isCovered && PopupManager.Instance!.Transition is { Radius: > 0 } && LevelManager.Instance != null)
        {
            m_isCovered = false;
            m_loads.Add(m_watch.Elapsed.TotalMilliseconds);
            m_end = world.Time.RealTime + PlaySeconds;
            m_lastLevelIndex = GameProgress.Instance!.LastLevelIndex;
            LevelManager.Instance.Get<GridInput>()!.useAutoPlay = true;
        }

        if (m_isCovered || LevelManager.Instance is not { } level)
            return true;
        if (GameProgress.Instance!.LastLevelIndex != m_lastLevelIndex)
        {
            m_parties.Add(milliseconds);
            if (++m_level == FirstLevel + m_levels)
                return false;
            m_isCovered = true;
            PopupManager.Instance!.CloseAllPopups();
            GameManager.Instance!.PlayLevel(m_level);
        }
        else if (world.Time.RealTime > m_end && level.IsPlayerMoveState)
        {
            m_watch.Restart();
            level.CheatWinLevel(0);
            m_bookings.Add(m_watch.Elapsed.TotalMilliseconds);
        }
        else if (level.IsPlayerMoveState || !level.m_gridView.IsIdle)
        {
            m_steps.Add(milliseconds);
        }

        return true;
    }
}
