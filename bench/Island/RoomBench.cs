using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Bench;

internal sealed class RoomBench() : Command("room", """
    room [576x1024] [ROOM ...]   how long a frame of a room takes with everybody at home, drawing included
    """)
{
    private const double SettleSeconds = 4, MeasuredSeconds = 6;

    public override int Run(string[] args)
    {
        System.Drawing.Size size = new(576, 1024);
        if (args.FirstOrDefault()?.Split('x') is [var width, var height])
        {
            size = new(int.Parse(width), int.Parse(height));
            args = args[1..];
        }

        foreach (string room in args.Length > 0 ? args : [.. RoomCatalogue.Ids])
            Measure(room, size);
        return 0;
    }

    private static void Measure(string room, System.Drawing.Size size)
    {
        var times = new List<double>();
        using var world = new World();
        LaunchOptions.Set(["--scene", room]);
        using var window = new DesktopWindow(world, "Plumora bench", () => RoomScene.Build(room), size);
        window.FrameDone += (_, whole) =>
        {
            if (world.Time.RealTime > SettleSeconds)
                times.Add(whole * 1000);
            if (world.Time.RealTime > SettleSeconds + MeasuredSeconds)
                window.Exit();
        };
        window.Run();
        FrameTimes.Print(room, times);
    }
}
