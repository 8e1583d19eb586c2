using System.Diagnostics;

namespace Plumora.Bench;

internal static class FrameTimes
{
    public static void Print(string what, List<double> milliseconds)
    {
        milliseconds.Sort();
        Console.WriteLine($"{what}: median {milliseconds[milliseconds.Count / 2]:0.00} ms, "
            + $"99th percentile {milliseconds[milliseconds.Count * 99 / 100]:0.00} ms");
    }

    public static void PrintSinceStart(string what) =>
        Console.WriteLine($"{what} {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds:0} ms after the start");
}
