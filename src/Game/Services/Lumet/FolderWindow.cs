using Plumora.Engine;

namespace Lumet;

/// <summary>Shows a folder of the saved files in the device's own window for files.</summary>
public static class FolderWindow
{
    /// <summary>Takes the folder instead of the device's window; for tests.</summary>
    public static Action<string>? Opener
    {
        get => World.Current.Slot<Holder>().Opener;
        set => World.Current.Slot<Holder>().Opener = value;
    }

    /// <summary>Does nothing without such a folder. Whoever asks is told when there is no window for it.</summary>
    public static void Open(string folder, Action? onNoWindow = null)
    {
        if (!World.Current.Data.FolderExists(folder))
            return;
        if (Opener is { } opener)
            Browser.HandOver(folder, opener, onNoWindow);
        else if (Directory.Exists(folder))
            Browser.HandOver(Path.GetFullPath(folder), null, onNoWindow);
        else
            onNoWindow?.Invoke();
    }

    private sealed class Holder
    {
        public Action<string>? Opener;
    }
}
