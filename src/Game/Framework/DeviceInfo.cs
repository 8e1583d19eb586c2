namespace Plumora.Game.Framework;

/// <summary>What kind of device the game runs on.</summary>
public static class DeviceInfo
{
    public enum DeviceFamily
    {
        Ios = 0,
        Android = 1,
        Pc = 2,
        Osx = 3,
        BlackBerry = 4,
    }

    public static DeviceFamily ActiveDeviceFamily => OperatingSystem.IsMacOS() ? DeviceFamily.Osx : DeviceFamily.Pc;
}
