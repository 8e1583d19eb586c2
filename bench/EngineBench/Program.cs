using System.Diagnostics;
using Plumora.Engine;

// "specimen" shows one of everything; "window" measures the crowd on the screen; nothing measures the same steps without one.
string mode = args.FirstOrDefault() ?? "headless";
const int Frames = 600;
const int WarmUp = 120;

using var world = new World();
var own = new List<double>(Frames);
var whole = new List<double>(Frames);
long bytesBefore = 0;
if (mode == "headless")
{
    Crowd.Build();
    var list = new DrawList();
    for (int i = 0; i < Frames + WarmUp; i++)
    {
        if (i == WarmUp)
            bytesBefore = GC.GetAllocatedBytesForCurrentThread();
        long start = Stopwatch.GetTimestamp();
        world.Step();
        list.Build(world);
        if (i >= WarmUp)
            own.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
    }

    Report("steps, layout and draw list", own);
    Console.WriteLine($"shapes {list.QuadCount}, bytes a frame {(GC.GetAllocatedBytesForCurrentThread() - bytesBefore) / Frames}");
    return;
}

int frame = 0;
using var window = new DesktopWindow(world, "Plumora bench", mode == "empty" ? () => { } : mode == "specimen" ? Specimen.Build : Crowd.Build, new(576, 1024));
window.FrameDone += (ownSeconds, wholeSeconds) =>
{
    if (frame == 0)
        Console.WriteLine($"first frame {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds:0} ms after the start");
    if (mode == "specimen")
    {
        frame++;
        return;
    }

    if (frame == WarmUp)
        bytesBefore = GC.GetAllocatedBytesForCurrentThread();
    if (frame++ < WarmUp)
        return;
    own.Add(ownSeconds * 1000);
    whole.Add(wholeSeconds * 1000);
    if (own.Count < Frames)
        return;
    Console.WriteLine($"bytes a frame {(GC.GetAllocatedBytesForCurrentThread() - bytesBefore) / Frames}");
    Report("steps, layout and draw list", own);
    Report("with drawing", whole);
    window.Exit();
};
window.Run();

static void Report(string what, List<double> milliseconds)
{
    milliseconds.Sort();
    Console.WriteLine($"{what}: median {milliseconds[milliseconds.Count / 2]:0.00} ms, "
        + $"99th percentile {milliseconds[milliseconds.Count * 99 / 100]:0.00} ms");
}
