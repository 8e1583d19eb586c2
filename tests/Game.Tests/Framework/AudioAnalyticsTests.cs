using Plumora.Engine;

namespace Plumora.Game.Framework;

public sealed class AudioAnalyticsTests : IDisposable
{
    private readonly GameStage m_stage = new();
    private readonly EventEar m_ear = new();

    public AudioAnalyticsTests()
    {
        m_stage.Bring(m_ear).Begin();
        m_stage.StartSounds();
        DeviceSwitch.Music.IsOn = false;
        new SceneObject("Audio").Add<AudioAnalytics>();
        m_stage.World.Step();
    }

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void What_is_heard_is_summed_up_and_sent_now_and_then()
    {
        m_stage.World.StepSeconds(59.5);
        Assert.Empty(m_ear.Events);
        m_stage.World.StepSeconds(1);
        var first = Assert.Single(m_ear.Events).Values;
        Assert.Equal(("100", "0", "100"), (first["avg_sfx_volume"], first["avg_music_volume"], first["avg_device_media_volume"]));
        Assert.Equal(Number(first, "audio_measured_time"), Number(first, "muted_music_time"));
        Assert.Equal(Number(first, "audio_measured_time"), Number(first, "audio_active_time"));
        Assert.InRange(Number(first, "session_time"), 49, 50);
        Assert.Equal(("0", "metagame", false), (first["headphones_time"], first["game_context"], first.ContainsKey("session_id")));
        m_stage.World.StepSeconds(601);
        Assert.InRange(Number(m_ear.Events[1].Values, "session_time"), 649, 651);
        Assert.InRange(Number(m_ear.Events[1].Values, "audio_measured_time"), 599, 601);
    }

    [Fact]
    public void Another_context_sends_at_once_what_belongs_to_the_one_before()
    {
        AudioAnalytics.AnnounceGameContextChange("ingame");
        m_stage.World.StepSeconds(9);
        Assert.Empty(m_ear.Events);
        m_stage.World.StepSeconds(2);
        Assert.Equal("metagame", Assert.Single(m_ear.Events).Values["game_context"]);
        AudioAnalytics.AnnounceGameContextChange("metagame");
        m_stage.World.StepSeconds(0.5);
        Assert.Equal("ingame", m_ear.Events[1].Values["game_context"]);
    }

    private static int Number(Dictionary<string, string> values, string name) => int.Parse(values[name]);
}
