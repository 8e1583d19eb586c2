using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.Framework;

public sealed class AudioAnalyticsTests : IDisposable
{
    private readonly GameStage m_stage = new();
    private readonly List<string> m_sent = [];

    public AudioAnalyticsTests()
    {
        m_stage.Begin();
        m_stage.StartSounds();
        DeviceSwitch.Music.IsOn = false;
        Log.Sink = (_, line) =>
        {
            if (line.StartsWith("GameAnalytics :: audio_session", StringComparison.Ordinal))
                m_sent.Add(line);
        };
        new SceneObject("Audio").Add<AudioAnalytics>();
        m_stage.World.Step();
    }

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void What_is_heard_is_summed_up_and_sent_now_and_then()
    {
        m_stage.World.StepSeconds(59.5);
        Assert.Empty(m_sent);
        m_stage.World.StepSeconds(1);
        string first = Assert.Single(m_sent);
        Assert.Contains("avg_sfx_volume=100 avg_music_volume=0 avg_device_media_volume=100", first);
        Assert.Equal(Number(first, "audio_measured_time"), Number(first, "muted_music_time"));
        Assert.Equal(Number(first, "audio_measured_time"), Number(first, "audio_active_time"));
        Assert.InRange(Number(first, "session_time"), 49, 50);
        Assert.EndsWith("headphones_time=0 game_context=metagame", first);
        m_stage.World.StepSeconds(601);
        Assert.InRange(Number(m_sent[1], "session_time"), 649, 651);
        Assert.InRange(Number(m_sent[1], "audio_measured_time"), 599, 601);
    }

    [Fact]
    public void Another_context_sends_at_once_what_belongs_to_the_one_before()
    {
        AudioAnalytics.AnnounceGameContextChange("ingame");
        m_stage.World.StepSeconds(9);
        Assert.Empty(m_sent);
        m_stage.World.StepSeconds(2);
        Assert.EndsWith("game_context=metagame", Assert.Single(m_sent));
        AudioAnalytics.AnnounceGameContextChange("metagame");
        m_stage.World.StepSeconds(0.5);
        Assert.EndsWith("game_context=ingame", m_sent[1]);
    }

    private static int Number(string line, string name) => int.Parse(line.Split(name + "=")[1].Split(' ')[0]);
}
