using System.Diagnostics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Bench;

internal sealed class LifeBench() : Command("life", """
    life [ROOM]         what ten hatchlings cost that think, walk and talk in a room
    """)
{
    private const int Hatchlings = 10, Frames = 60 * 120, WarmUp = 60 * 20;

    public override int Run(string[] args)
    {
        string roomId = args.FirstOrDefault() ?? RoomCatalogue.Ids[0];
        using var world = new World();
        Log.Sink = static (_, _) => { };
        LaunchOptions.Set(["--scene", roomId]);
        RoomScene.Build(roomId);
        world.StepSeconds(1);
        var sim = SimManager.Instance!;
        for (int i = 0; sim.Agents.Count < Hatchlings; i++)
            sim.BringHome(new HatchlingInventoryItem { stringId = IslandData.Instance!.GetHatchlingInfo(i + 5).stringId });
        Measure(world, $"{Hatchlings} hatchlings in {roomId}");
        foreach (var agent in sim.Agents.ToArray())
            agent.Object.Remove();
        Measure(world, "the room without them");
        return 0;
    }

    private static void Measure(World world, string what)
    {
        var times = new List<double>(Frames);
        long before = 0;
        for (int i = 0; i < WarmUp + Frames; i++)
        {
            if (i == WarmUp)
                before = GC.GetAllocatedBytesForCurrentThread();
            long start = Stopwatch.GetTimestamp();
            world.Step();
            if (i >= WarmUp)
                times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }

        Console.WriteLine($"{(GC.GetAllocatedBytesForCurrentThread() - before) / Frames} bytes a frame, {times.Average():0.000} ms on average");
        FrameTimes.Print(what, times);
    }
}
