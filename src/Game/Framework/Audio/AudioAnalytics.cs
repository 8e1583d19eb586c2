using System.Globalization;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Measures how players hear the game: what is switched on, and for how long anything sounds.</summary>
public sealed class AudioAnalytics : Component
{
    private const string EventName = "audio_session";
    private const float ShortestStep = 0.1f;
    private const float SampleSeconds = 0.0625f;
    private const float WarmupSeconds = 10;
    private const float FirstFlushSeconds = 50;
    private const float FlushSeconds = 600;
    private const int SamplesBetweenDeviceReads = 16;

    private DeviceSound m_device = DeviceSound.Unknown;
    private int m_device_status_update_cycle;
    private float m_warmup_timer = WarmupSeconds;
    private float m_flush_timer = FirstFlushSeconds;
    private double m_update_time;
    private float m_seconds_to_next_audio_sample;
    private float m_session_time;
    private Measures m_measures;

    /// <summary>"ingame" while a level runs, "metagame" elsewhere.</summary>
    public static void AnnounceGameContextChange(string context)
    {
        var shared = World.Current.Slot<Shared>();
        if (context == shared.GameContext)
            return;
        shared.PreviousGameContext = shared.GameContext;
        shared.GameContext = context;
    }

    public void ResetSessionData() => m_measures = default;

    public void Flush()
    {
        var measured = m_measures;
        if (measured.Count <= 0)
            return;
        try
        {
            var shared = World.Slot<Shared>();
            var values = new Dictionary<string, string>
            {
                ["avg_sfx_volume"] = Whole(measured.SoundSum / measured.Count),
                ["avg_music_volume"] = Whole(measured.MusicSum / measured.Count),
                ["avg_device_media_volume"] = Whole(measured.DeviceVolumeSum / measured.Count),
                ["session_time"] = Whole(m_session_time),
                ["audio_measured_time"] = Whole(measured.Time),
                ["audio_active_time"] = Whole(measured.ActiveTime),
                ["muted_hardware_time"] = Whole(measured.DeviceMutedTime),
                ["muted_sfx_time"] = Whole(measured.SoundMutedTime),
                ["muted_music_time"] = Whole(measured.MusicMutedTime),
                ["headphones_time"] = Whole(measured.HeadphonesTime),
                ["game_context"] = shared.PreviousGameContext,
            };
            Log.Info("Audio analytics event: " + EventName + "\n" + JsonUtils.StringifyForDebug(values));
            GameAnalytics.LogEventWithParams(EventName, values);
            ResetSessionData();
            shared.PreviousGameContext = shared.GameContext;
        }
        catch (Exception)
        {
            // The numbers stay and go with the next event; nobody's game should suffer from them.
        }
    }

    protected override void OnFirstRun() => m_update_time = Now;

    protected override void Tick()
    {
        double elapsed = Now - m_update_time;
        if (elapsed < ShortestStep)
            return;
        m_update_time = Now;
        float step = (float)elapsed;
        if (m_seconds_to_next_audio_sample > 0)
            m_seconds_to_next_audio_sample -= step;
        else
            TakeSample();
        if (m_warmup_timer > 0)
        {
            m_warmup_timer -= step;
            if (m_warmup_timer <= 0)
                ResetSessionData();
            return;
        }

        Measure(step);
        m_flush_timer -= step;
        var shared = World.Slot<Shared>();
        if (m_flush_timer > 0 && shared.PreviousGameContext == shared.GameContext)
            return;
        Flush();
        m_flush_timer = FlushSeconds;
    }

    private double Now => SoundSystem.Instance?.Time ?? World.Time.RealTimeExact;

    private void Measure(float step)
    {
        var shared = World.Slot<Shared>();
        bool isSoundOn = shared.SoundPercentage > 0, isMusicOn = shared.MusicPercentage > 0;
        m_session_time += step;
        m_measures.Time += step;
        if (m_device is { Volume: >= 1, IsMuted: false } && (isSoundOn || isMusicOn))
            m_measures.ActiveTime += step;
        if (m_device.IsMuted)
            m_measures.DeviceMutedTime += step;
        if (!isSoundOn)
            m_measures.SoundMutedTime += step;
        if (!isMusicOn)
            m_measures.MusicMutedTime += step;
        if (m_device.HasHeadphones)
            m_measures.HeadphonesTime += step;
    }

    private void TakeSample()
    {
        if (m_device_status_update_cycle < 1)
        {
            m_device = DeviceSound.Read();
            m_device_status_update_cycle = SamplesBetweenDeviceReads;
        }
        else
        {
            m_device_status_update_cycle--;
        }

        var shared = World.Slot<Shared>();
        shared.SoundPercentage = DeviceSwitch.Sound.IsOn ? 100 : 0;
        shared.MusicPercentage = DeviceSwitch.Music.IsOn ? 100 : 0;
        m_measures.Count++;
        m_measures.SoundSum += shared.SoundPercentage;
        m_measures.MusicSum += shared.MusicPercentage;
        m_measures.DeviceVolumeSum += m_device.Volume;
        m_seconds_to_next_audio_sample = SampleSeconds;
    }

    private static string Whole(float number) => ((long)number).ToString(CultureInfo.InvariantCulture);

    private struct Measures
    {
        public float Count, SoundSum, MusicSum, DeviceVolumeSum;
        public float Time, ActiveTime, DeviceMutedTime, SoundMutedTime, MusicMutedTime, HeadphonesTime;
    }

    private sealed class Shared
    {
        public float SoundPercentage;
        public float MusicPercentage;
        public string GameContext = "metagame";

        /// <summary>The one that the collected numbers belong to.</summary>
        public string PreviousGameContext = "metagame";
    }
}
