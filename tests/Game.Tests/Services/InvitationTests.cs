using Lumet;
using Plumora.Game.App;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.Services;

/// <summary>What the game asks of its players by itself, and how seldom.</summary>
public sealed class InvitationTests : IDisposable
{
    private readonly GameStage m_device = new();

    public InvitationTests()
    {
        m_device.Start();
        GameManager.Instance!.m_currentLevelIndex = 12;
    }

    public void Dispose() => m_device.Dispose();

    [Fact]
    public void A_rating_is_asked_for_rarely_and_never_again_once_given()
    {
        SetConfig("""{"ratingUrlGoogle": "https://example.org/rate"}""");
        var opened = new List<string>();
        Browser.Opener = opened.Add;
        Assert.Equal((false, true, true), (IsDue(9, 0), IsDue(10, 0), IsDue(12, 0)));
        Open("No");
        Assert.Equal((false, false, false, true), (IsDue(17, 23), IsDue(16, 24), IsDue(12, 99), IsDue(17, 24)));
        Open("Yes");
        Assert.Equal(["https://example.org/rate"], opened);
        Assert.Equal((false, 2), (IsDue(90, 1000), m_device.Prefs.GetInt("RatingPromptOpenCount")));

        SetConfig("{}");
        m_device.Prefs.SetString("RatingPromptLastRatedVersion", "");
        Assert.False(IsDue(90, 2000));
    }

    [Fact]
    public void An_account_is_offered_after_a_while_and_in_each_new_room()
    {
        var game = GameManager.Instance!;
        game.HasCameFromStartScreen = true;
        Assert.False(PopupPromoteFB.ShouldOpenOnRoomEnter(false));
        Hatch.Instance!.InternetReachability = Hatch.Reachability.ReachableViaLocalAreaNetwork;
        Assert.False(PopupPromoteFB.ShouldOpenOnRoomEnter(false));
        m_device.Clock.Now += TimeSpan.FromSeconds(GameConfig.PromoFBOnStartCooldownSec);
        Assert.False(PopupPromoteFB.ShouldOpenOnRoomEnter(false));
        m_device.Clock.Now += TimeSpan.FromSeconds(1);
        Assert.Equal((true, false), (PopupPromoteFB.ShouldOpenOnRoomEnter(false), PopupPromoteFB.ShouldOpenOnRoomEnter(false)));

        game.HasCameFromStartScreen = false;
        new Engine.SceneObject("Menus").Add<IslandMenus>().IsRoomFirstStart = true;
        int[] rooms = [0, 1, 2];
        Assert.Equal([false, false, true], rooms.Select(room =>
        {
            m_device.Progress.SetLastLevelIndex(Enumerable.Range(0, 2000).First(level => game.CalculateLastUnlockedRoomIndexFromLevel(level) == room));
            game.RoomIndex = room;
            return PopupPromoteFB.ShouldOpenOnRoomEnter(false);
        }));

        IslandMenus.Instance!.IsRoomFirstStart = false;
        m_device.Clock.Now += TimeSpan.FromSeconds(GameConfig.PromoFBOnPurchaseCooldownSec + 1);
        Assert.Equal((false, true, false), (PopupPromoteFB.ShouldOpenOnRoomEnter(false), PopupPromoteFB.ShouldOpenOnRoomEnter(true), PopupPromoteFB.ShouldOpenOnPurchase()));
        m_device.Clock.Now += TimeSpan.FromSeconds(GameConfig.PromoFBOnPurchaseCooldownSec + 1);
        m_device.World.Settings.SetText("LastAppleUserId", "1001");
        Assert.False(PopupPromoteFB.ShouldOpenOnPurchase());
    }

    [Fact]
    public void Who_buys_gems_in_a_level_is_not_called_away_from_it()
    {
        Hatch.Instance!.InternetReachability = Hatch.Reachability.ReachableViaLocalAreaNetwork;
        Assert.False(PopupPromoteFB.ShouldOpenOnPurchase());
        m_device.Clock.Now += TimeSpan.FromSeconds(GameConfig.PromoFBOnPurchaseCooldownSec + 1);
        var level = new Engine.SceneObject("Level").Add<Level.LevelManager>();
        Assert.False(PopupPromoteFB.ShouldOpenOnPurchase());
        level.Object.RemoveNow();
        Assert.True(PopupPromoteFB.ShouldOpenOnPurchase());
    }

    private static void SetConfig(string json) => GameConfig.Instance!.SetData(json);

    private bool IsDue(int level, int hours)
    {
        GameManager.Instance!.m_currentLevelIndex = level;
        var now = m_device.Clock.Now;
        m_device.Clock.Now += TimeSpan.FromHours(hours);
        bool isDue = PopupRatingPrompt.ShouldShowRatingPrompt();
        m_device.Clock.Now = now;
        return isDue;
    }

    private void Open(string answer)
    {
        GameManager.Instance!.m_currentLevelIndex = 12;
        bool isClosed = false;
        var popup = m_device.Get<PopupRatingPrompt>();
        popup.Open(() => isClosed = true);
        m_device.Settle();
        m_device.Tap(popup, answer);
        m_device.Settle();
        Assert.True(isClosed);
    }
}
