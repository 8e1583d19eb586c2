using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Plumora.Bench;

/// <summary>
/// Processor time of the thread that asks. On a busy machine it says more than the time that went by; where the system doesn't tell,
/// it is that.
/// </summary>
internal static partial class WorkClock
{
    private const int OwnThread = 3;

    public static double Milliseconds =>
        OperatingSystem.IsLinux() && Read(OwnThread, out var time) == 0 ? time.Seconds * 1e3 + time.Nanoseconds / 1e6
            : Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int Read(int clock, out Time time);

    private readonly record struct Time(long Seconds, long Nanoseconds);
}
