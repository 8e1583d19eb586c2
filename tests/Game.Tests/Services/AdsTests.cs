using Lumet;

namespace Plumora.Game.Services;

public sealed class AdsTests : IDisposable
{
    private const string Video = "RewardVideo.default", News = "NewsFeed.liveops";

    private readonly ServicesWorld m_world = new();
    private readonly List<string> m_told = [];
    private readonly Ads m_ads;

    public AdsTests()
    {
        m_ads = new Ads(m_world.Session);
        m_ads.SetStateChangedHandler((place, state) => m_told.Add($"{place} {state}"));
        m_ads.SetRewardResultHandler((place, result, _) => m_told.Add($"{place} {result}"));
        m_ads.AddPlacement(Video);
        m_ads.AddPlacement(Video);
        m_ads.AddPlacementNormalized(News, 0.1f, 0.2f, 0.8f, 0.6f);
        Assert.False(m_ads.Show(Video));
        m_world.Pump();
        Assert.Equal([Video + " Ready", News + " Ready"], m_told);
        m_told.Clear();
    }

    public void Dispose() => m_world.Dispose();

    /// <summary>The game is mute until it hears the end, so there is always one, and what was won comes before it.</summary>
    [Theory]
    [InlineData(AdvertAnswer.Done, "Shown RewardCompleted Hidden")]
    [InlineData(AdvertAnswer.Cancel, "Shown RewardCanceled Hidden")]
    [InlineData(AdvertAnswer.Fail, "Shown Failed")]
    public void A_video_tells_how_it_ended_and_can_play_again(AdvertAnswer answer, string expected)
    {
        m_world.Dialogs.Advert = answer;
        for (int i = 0; i < 2; i++)
        {
            Assert.True(m_ads.Show(Video));
            Assert.Empty(m_told);
            m_world.Pump(0.9);
            Assert.Equal(expected, string.Join(' ', m_told.Select(line => line[(Video.Length + 1)..])));
            Assert.False(m_ads.Show(Video));
            m_told.Clear();
            m_world.Pump(0.3);
            Assert.Equal([Video + " Ready"], m_told);
            m_told.Clear();
        }
    }

    [Fact]
    public void Pages_stay_until_they_are_hidden()
    {
        Assert.True(m_ads.Show(News));
        m_world.Pump(5);
        m_ads.TrackEvent(News, Ads.EventType.Click, "1");
        m_ads.Hide(News);
        m_ads.Hide(Video);
        m_world.Pump(0.5);
        Assert.Equal([News + " Shown", News + " Hidden"], m_told);
        Assert.Equal("You are not allowed to post Impression event for the given placement", Assert.Throws<InvalidOperationException>(() => m_ads.TrackEvent(News, Ads.EventType.Impression)).Message);
        Assert.StartsWith("Placement identifier cannot be null or empty", Assert.Throws<ArgumentException>(() => m_ads.AddPlacement("")).Message, StringComparison.Ordinal);
        Assert.Equal("nowhere is not a valid placement identifier", Assert.Throws<ArgumentException>(() => m_ads.Show("nowhere")).Message);
    }

    [Fact]
    public void Events_end_in_a_file_of_the_device_that_lasts_for_many_runs()
    {
        Analytics.LogStatic("nobody_listens", []);
        using (var analytics = new Analytics(m_world.Session))
        {
            Assert.Throws<InvalidOperationException>(() => new Analytics(m_world.Session));
            m_ads.TrackEvent("nowhere", Ads.EventType.Available);
            analytics.LogPostInstallEvent("level_10");
            Assert.Equal(["sdk_system_info ", "ads_placement_available nowhere", "attribution_info level_10"], Lines("events"));
        }

        m_world.Restart();
        using (var analytics = new Analytics(m_world.Session))
        {
            Assert.Equal(4, Lines("events").Length);
            analytics.LogPostInstallEvent(new string('x', 1 << 20));
        }

        m_world.Restart();
        using (new Analytics(m_world.Session))
            Assert.Equal((1, 5), (Lines("events").Length, Lines("events_previous").Length));
    }

    private string[] Lines(string file) =>
    [
        .. System.Text.Encoding.UTF8.GetString(m_world.World.Data.Read(ServicesFile.PathOf(file + ".jsonl"))).Split('\n', StringSplitOptions.RemoveEmptyEntries)
            .Select(static line => System.Text.Json.JsonDocument.Parse(line).RootElement).Select(static told =>
                $"{told.GetProperty("name")} {string.Concat(told.GetProperty("parameters").EnumerateObject().Where(static value => value.Name is "placement" or "event").Select(static value => value.Value))}"),
    ];
}
