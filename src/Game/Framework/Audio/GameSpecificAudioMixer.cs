namespace Plumora.Game.Framework;

/// <summary>Turns the player's music and sound switches into volumes.</summary>
public static class GameSpecificAudioMixer
{
    private const float On = 0;
    private const float Off = -80;

    public static void SetMusicOn(bool on, float fadeSeconds) =>
        AudioWrapper.Instance.SetMixerParameter("MusicVolume", on ? On : Off, fadeSeconds);

    public static void SetSoundOn(bool on, float fadeSeconds) =>
        AudioWrapper.Instance.SetMixerParameter("SoundsVolume", on ? On : Off, fadeSeconds);

    public static void UpdateAudioLevels(float fadeSeconds)
    {
        SetMusicOn(DeviceSwitch.Music.IsOn, fadeSeconds);
        SetSoundOn(DeviceSwitch.Sound.IsOn, fadeSeconds);
    }
}
