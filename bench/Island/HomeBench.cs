using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Island;
using Plumora.Game.Level;
using Plumora.Platform;

namespace Plumora.Bench;

internal sealed class HomeBench() : Command("home", """
    home [50]   goes so often from a level to the first room and back: how long until the room is on the screen, and what stays in memory
    """)
{
    private const int FramesInEach = 20;

    public override int Run(string[] args)
    {
        int rounds = args is [var count] ? int.Parse(count) : 50;
        var ways = new List<double>();
        using var world = new World();
        using var window = new DesktopWindow(world, "Plumora bench", GameManagers.Spawn, new System.Drawing.Size(576, 1024));
        int rest = FramesInEach;
        double left = 0;
        window.FrameDone += (_, _) =>
        {
            // The first frame in which the room is seen ends the way home.
            if (left > 0 && IslandMenus.Instance is { IsAlive: true })
            {
                ways.Add((world.Time.RealTimeExact - left) * 1000);
                left = 0;
                if (ways.Count % 10 == 0)
                    TellMemory(ways.Count);
            }

            if (left > 0 || --rest > 0)
                return;
            rest = FramesInEach;
            if (ways.Count == rounds)
            {
                window.Exit();
            }
            else if (LevelManager.Instance == null)
            {
                GameManager.Instance!.PlayLevel(3);
            }
            else
            {
                left = world.Time.RealTimeExact;
                GameManager.Instance!.GoToIsland(fromLevel: false, fromQuestIsland: false);
            }
        };
        window.Run();
        FrameTimes.Print("level to room", ways);
        return 0;
    }

    private static void TellMemory(int ways)
    {
        GC.Collect();
        Console.WriteLine($"after {ways}: {GC.GetTotalMemory(true) / 1048576.0:0.0} MB managed, {Environment.WorkingSet / 1048576} MB in all");
    }
}
