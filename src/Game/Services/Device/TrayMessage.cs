using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Plumora.Game.Services;

/// <summary>On Windows a message comes from an icon beside the clock, which goes again when it has been read.</summary>
internal static class TrayMessage
{
    private const int Add = 0, Delete = 2;
    private const int HasIcon = 2, HasTip = 4, HasInfo = 16;
    private const int LongestText = 255;
    private const int ApplicationIcon = 32512;
    private static readonly TimeSpan s_timeToRead = TimeSpan.FromSeconds(20);

    private static readonly ConcurrentDictionary<int, NotifyIconData> s_shown = new();

    private static int s_count;

    // What is left there when the game ends would stay until the mouse passes over it.
    static TrayMessage() => AppDomain.CurrentDomain.ProcessExit += static (_, _) =>
    {
        foreach (int id in s_shown.Keys)
            TakeAway(id);
    };

    public static void Show(string title, string text)
    {
        using var program = Process.GetCurrentProcess();
        var message = new NotifyIconData
        {
            Size = Marshal.SizeOf<NotifyIconData>(),
            Window = program.MainWindowHandle,
            Id = Interlocked.Increment(ref s_count),
            Flags = HasIcon | HasTip | HasInfo,
            Icon = LoadIcon(GetModuleHandle(0), ApplicationIcon) is var own and not 0 ? own : LoadIcon(0, ApplicationIcon),
            Tip = title,
            Info = text.Length > LongestText ? text[..LongestText] : text,
            InfoTitle = title,
        };
        s_shown[message.Id] = message;
        if (Shell_NotifyIcon(Add, ref message))
            _ = TakeAwayWhenRead(message.Id);
        else
            s_shown.TryRemove(message.Id, out _);
    }

    private static async Task TakeAwayWhenRead(int id)
    {
        await Task.Delay(s_timeToRead).ConfigureAwait(false);
        TakeAway(id);
    }

    private static void TakeAway(int id)
    {
        if (s_shown.TryRemove(id, out var message))
            Shell_NotifyIcon(Delete, ref message);
    }

    [DllImport("shell32.dll", CharSet = CharSet.Unicode, EntryPoint = "Shell_NotifyIconW")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static extern bool Shell_NotifyIcon(int what, ref NotifyIconData data);

    [DllImport("kernel32.dll", EntryPoint = "GetModuleHandleW")]
    private static extern nint GetModuleHandle(nint name);

    [DllImport("user32.dll", EntryPoint = "LoadIconW")]
    private static extern nint LoadIcon(nint instance, nint name);

    [StructLayout(LayoutKind.Sequential, CharSet = CharSet.Unicode)]
    private struct NotifyIconData
    {
        public int Size;
        public nint Window;
        public int Id;
        public int Flags;
        public int CallbackMessage;
        public nint Icon;
        [MarshalAs(UnmanagedType.ByValTStr, SizeConst = 128)] public string Tip;
        public int State;
        public int StateMask;
        [MarshalAs(UnmanagedType.ByValTStr, SizeConst = 256)] public string Info;
        public int Version;
        [MarshalAs(UnmanagedType.ByValTStr, SizeConst = 64)] public string InfoTitle;
        public int InfoFlags;
        public Guid Item;
        public nint BalloonIcon;
    }
}
