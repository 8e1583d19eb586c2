using System.Diagnostics;
using Plumora.Engine;
using Plumora.Platform;

namespace Plumora.Bench;

internal sealed class EngineBench() : Command("engine", """
    engine [headless]   the steps of a crowded frame, without a window
    engine window       the same crowd on the screen
    engine flock        ten hatchlings, without a window; behind it, "window" shows them
    engine empty        a window with nothing in it
    engine specimen     shows one of everything that can be drawn
    engine interface    a long list, pages and movements to play with
    engine room         the same for real space: a tilted camera, things of several pictures, flowing water, a veil with holes
    """)
{
    private const int Frames = 600;
    private const int WarmUp = 120;

    private readonly List<double> m_own = new(Frames);
    private readonly List<double> m_whole = new(Frames);

    public override int Run(string[] args)
    {
        using var world = new World();
        switch (args.FirstOrDefault())
        {
            case null or "headless":
                MeasureSteps(world, Crowd.Build);
                return 0;
            case "flock" when args is [_, "window"]:
                MeasureWindow(world, Flock.Build);
                return 0;
            case "flock":
                MeasureSteps(world, Flock.Build);
                return 0;
            case "window":
                MeasureWindow(world, Crowd.Build);
                return 0;
            case "empty":
                MeasureWindow(world, static () => { });
                return 0;
            case "specimen":
                return Show(world, Specimen.Build);
            case "interface":
                return Show(world, InterfaceSpecimen.Build);
            case "room":
                return Show(world, SpecimenRoom.Build);
            default:
                return Misused();
        }
    }

    private static int Show(World world, Action build)
    {
        using var window = Open(world, build);
        window.Run();
        return 0;
    }

    private void MeasureSteps(World world, Action build)
    {
        build();
        world.Input.SetPointer(new(288, 512), false);
        var list = new DrawList();
        long bytesBefore = 0;
        for (int i = 0; i < Frames + WarmUp; i++)
        {
            if (i == WarmUp)
                bytesBefore = GC.GetAllocatedBytesForCurrentThread();
            long start = Stopwatch.GetTimestamp();
            world.Step();
            list.Build(world);
            if (i >= WarmUp)
                m_own.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }

        FrameTimes.Print("steps, layout and draw list", m_own);
        Console.WriteLine($"shapes {list.QuadCount}, bytes a frame {(GC.GetAllocatedBytesForCurrentThread() - bytesBefore) / Frames}");
    }

    private void MeasureWindow(World world, Action build)
    {
        int frame = 0;
        long bytesBefore = 0;
        using var window = Open(world, build);
        window.FrameDone += (ownSeconds, wholeSeconds) =>
        {
            if (frame == WarmUp)
                bytesBefore = GC.GetAllocatedBytesForCurrentThread();
            if (frame++ < WarmUp)
                return;
            m_own.Add(ownSeconds * 1000);
            m_whole.Add(wholeSeconds * 1000);
            if (m_own.Count < Frames)
                return;
            Console.WriteLine($"bytes a frame {(GC.GetAllocatedBytesForCurrentThread() - bytesBefore) / Frames}");
            FrameTimes.Print("steps, layout and draw list", m_own);
            FrameTimes.Print("with drawing", m_whole);
            window.Exit();
        };
        window.Run();
    }

    private static DesktopWindow Open(World world, Action build)
    {
        var window = new DesktopWindow(world, "Plumora bench", build, new(576, 1024));
        window.FrameDone += TellStart;
        return window;

        void TellStart(double ownSeconds, double wholeSeconds)
        {
            FrameTimes.PrintSinceStart("first frame");
            window.FrameDone -= TellStart;
        }
    }
}
