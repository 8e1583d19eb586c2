using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>What the player turns on and off in the settings; the same for every user of this device.</summary>
public sealed class DeviceSwitch(string key, bool isOnAtFirst)
{
    public static readonly DeviceSwitch Music = new("MusicEnabled", true);
    public static readonly DeviceSwitch Sound = new("SoundEnabled", true);

    public bool IsOn
    {
        get => World.Current.Settings.GetInt(key, isOnAtFirst ? 1 : 0) != 0;
        set
        {
            World.Current.Settings.SetInt(key, value ? 1 : 0);
            World.Current.Settings.Save();
        }
    }
}
