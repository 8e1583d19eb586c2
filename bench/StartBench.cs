using System.Diagnostics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;
using Plumora.Platform;

namespace Plumora.Bench;

internal sealed class StartBench() : Command("start", """
    start [seconds]   how long until the first frame of a room is shown, and, after so many seconds at home, from a tap on "Play" until the level is seen
    """)
{
    private const int LevelIndex = 15;

    private readonly Stopwatch m_watch = new();
    private double m_secondsAtHome = 12, m_workBefore;
    private PopupLevelInfo? m_popup;

    public override int Run(string[] args)
    {
        if (args.Length > 0)
            m_secondsAtHome = double.Parse(args[0]);
        using var world = new World();
        using var window = new DesktopWindow(world, "Plumora bench", Start, new System.Drawing.Size(576, 1024), GameManagers.Spawn);
        bool isShown = false;
        window.FrameDone += (_, _) =>
        {
            if (!isShown)
            {
                FrameTimes.PrintSinceStart("first frame");
                Console.WriteLine($"processor time until then: {Environment.CpuUsage.TotalTime.TotalMilliseconds:0} ms");
            }

            isShown = true;
            if (!Step(world))
                window.Exit();
        };
        window.Run();
        return 0;
    }

    private static void Start()
    {
        Rehearsal.BeginOnFirstScreen();
        GameProgress.Instance!.SetLastLevelIndex(LevelIndex);
        World.Current.Scenes.LoadNow("ch1");
    }

    private bool Step(World world)
    {
        if (m_popup == null && world.Time.RealTime > m_secondsAtHome)
        {
            PopupManager.Instance!.CloseAllPopups();
            GameManager.Instance!.PrepareLevel(LevelIndex, isSafetyNetEnabled: false);
            m_popup = PopupManager.Instance.GetPopup<PopupLevelInfo>()!;
            m_popup.Open(null, null);
        }
        else if (!m_watch.IsRunning && m_popup is { IsOpened: true })
        {
            m_watch.Start();
            m_workBefore = WorkClock.Milliseconds;
            m_popup.OnPlay();
        }
        else if (m_watch.IsRunning && LevelManager.Instance != null && PopupManager.Instance!.Transition.Radius > 0)
        {
            Console.WriteLine($"from the tap on \"Play\" to the level: {m_watch.Elapsed.TotalMilliseconds:0} ms, {WorkClock.Milliseconds - m_workBefore:0} of work");
            return false;
        }

        return true;
    }
}
