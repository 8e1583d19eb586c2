using System.Runtime.InteropServices;

namespace Plumora.Platform;

/// <summary>
/// Textures and drawings lie outside the managed memory. Linux keeps what they leave behind in pieces between what is still used, up
/// to hundreds of megabytes, unless it is told to put large ones apart and to look through the rest now and then.
/// </summary>
internal static partial class NativeHeap
{
    private const int LargeFrom = -3, HeapCount = -8, MostFree = -1;
    private const int LargestCommon = 256 << 10, LargestPossible = 32 << 20;

    // What a frame gives back the next one takes again.
    private const int KeptForNextFrame = 32 << 20;
    private const int MostHeaps = 4;

    // Other systems, and some Linux ones, don't know these functions and have no need of them.
    private static bool s_isKnown = OperatingSystem.IsLinux();

    /// <summary>To be called before anything large is made.</summary>
    public static void PutLargeApart() => Try(static () =>
    {
        KeepLargeApart();
        SetOption(HeapCount, MostHeaps);
    });

    /// <summary>
    /// Until the answer is disposed, what is large comes from the common heap, too: what is given back there can be taken again at once.
    /// </summary>
    public static Together KeepLargeTogether()
    {
        Try(static () =>
        {
            SetOption(LargeFrom, LargestPossible);
            SetOption(MostFree, int.MaxValue);
        });
        return default;
    }

    /// <summary>Gives back what lies free. It takes a few milliseconds, on whatever thread.</summary>
    public static void Tidy() => Try(static () => Trim(0));

    internal readonly struct Together : IDisposable
    {
        public void Dispose() => Try(KeepLargeApart);
    }

    private static void KeepLargeApart()
    {
        SetOption(LargeFrom, LargestCommon);
        SetOption(MostFree, KeptForNextFrame);
    }

    private static void Try(Action act)
    {
        try
        {
            if (s_isKnown)
                act();
        }
        catch (Exception fault) when (fault is EntryPointNotFoundException or DllNotFoundException)
        {
            s_isKnown = false;
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);

    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int Trim(nint kept);
}
