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

    private static int s_shown;

    public static void Show(string title, string text)
    {
        using var program = Process.GetCurrentProcess();
        var message = new NotifyIconData
        {
            Size = Marshal.SizeOf<NotifyIconData>(),
            Window = program.MainWindowHandle,
            Id = Interlocked.Increment(ref s_shown),
            Flags = HasIcon | HasTip | HasInfo,
            Icon = LoadIcon(0, ApplicationIcon),
            Tip = title,
            Info = text.Length > LongestText ? text[..LongestText] : text,
            InfoTitle = title,
        };
        if (Shell_NotifyIcon(Add, ref message))
            _ = TakeAway(message);
    }

    private static async Task TakeAway(NotifyIconData message)
    {
        await Task.Delay(s_timeToRead).ConfigureAwait(false);
        Shell_NotifyIcon(Delete, ref message);
    }

    [DllImport("shell32.dll", CharSet = CharSet.Unicode, EntryPoint = "Shell_NotifyIconW")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static extern bool Shell_NotifyIcon(int what, ref NotifyIconData data);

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
