using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>What the device does to our sounds. A desktop tells neither its volume nor its headphones, only whether it has a voice.</summary>
public readonly record struct DeviceSound(int Volume, bool IsMuted, bool HasHeadphones)
{
    public static readonly DeviceSound Unknown = new(100, false, false);

    public static DeviceSound Read() => SoundSystem.Instance is { IsHeard: false } ? Unknown with { Volume = 0, IsMuted = true } : Unknown;
}
