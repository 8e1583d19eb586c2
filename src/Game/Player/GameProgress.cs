using Plumora.Engine;

namespace Plumora.Game.Player;

public static partial class GameProgress
{
    /// <summary>The player's music switch; the same for every user of this device.</summary>
    public static bool MusicEnabled
    {
        get => IsOn("MusicEnabled");
        set => Switch("MusicEnabled", value);
    }

    /// <summary>The player's switch for everything heard that isn't music.</summary>
    public static bool SoundEnabled
    {
        get => IsOn("SoundEnabled");
        set => Switch("SoundEnabled", value);
    }

    /// <summary>Suggested moves come soon; the player may ask for more time to think.</summary>
    public static bool QuickHintsEnabled
    {
        get => IsOn("QuickHintsEnabled");
        set => Switch("QuickHintsEnabled", value);
    }

    private static bool IsOn(string key) => World.Current.Settings.GetInt(key, 1) != 0;

    private static void Switch(string key, bool on)
    {
        World.Current.Settings.SetInt(key, on ? 1 : 0);
        World.Current.Settings.Save();
    }
}
