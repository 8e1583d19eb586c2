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

    /// <summary>Answers whether there is such a folder and a window for it.</summary>
    public static bool Open(string folder)
    {
        if (!World.Current.Data.FolderExists(folder))
            return false;
        return Opener is { } opener ? Browser.HandOver(folder, opener) : Directory.Exists(folder) && Browser.HandOver(Path.GetFullPath(folder));
    }

    private sealed class Holder
    {
        public Action<string>? Opener;
    }
}
