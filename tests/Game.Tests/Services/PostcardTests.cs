using System.Globalization;
using System.Numerics;
using Plumora.Game.App;
using Plumora.Game.Island;
using Plumora.Game.Level;

namespace Plumora.Game.Services;

public sealed class PostcardTests : IDisposable
{
    private readonly GameStage m_device = new();

    public PostcardTests()
    {
        m_device.StartAt(new SetAccounts());
        m_device.FinishLogin();
        m_device.World.StepSeconds(0.2);
        Lumet.VornSDK.Dialogs = new ServiceDialogs();
    }

    public void Dispose() => m_device.Dispose();

    [Theory]
    [InlineData("2026-01-01", 0)]
    [InlineData("2026-01-07", 1)]
    [InlineData("2026-01-14", 2)]
    [InlineData("2026-01-21", 0)]
    [InlineData("2026-12-31", 1)]
    public void Each_week_has_its_own(string day, int number) => Assert.Equal(number, Postcard.NumberAt(DateTime.Parse(day, CultureInfo.InvariantCulture)));

    [Fact]
    public void One_that_awaits_the_player_goes_with_a_tap_on_it()
    {
        PopupScheduler.ShowCrossPromoOnNextMetaOpen = true;
        Hatch.Instance!.InternetReachability = Hatch.Reachability.ReachableViaLocalAreaNetwork;
        var step = m_device.Popups.PopupScheduler.IslandOffers();
        m_device.Popups.StartRoutine(step);
        var popup = m_device.WaitFor<PopupCrossPromo>();
        m_device.World.StepSeconds(0.6);
        m_device.Tap(m_device.Popups.PopupRoot.FindDeep("Card")!.Rect);
        Assert.True(m_device.World.StepUntil(() => step.Current is true));
        Assert.Null(m_device.Popups.PopupRoot.FindDeep("Card"));
        Assert.False(PopupScheduler.ShowCrossPromoOnNextMetaOpen);
    }

    [Fact]
    public void One_from_the_island_goes_with_a_tap_anywhere_in_a_wide_window()
    {
        m_device.World.Screen.Resize(1600, 900);
        Assert.True(Hatch.Services!.ShowAds(HatchServices.PlacementPortfolioPromo));
        m_device.World.StepSeconds(0.6);
        Assert.NotNull(m_device.Popups.PopupRoot.FindDeep("Card"));
        // The pointer counts from the edge of the game area, which ends at 675.
        m_device.TapScreen(new Vector2(1000, 600));
        Assert.True(m_device.World.StepUntil(() => m_device.Popups.PopupRoot.FindDeep("Card") == null));
    }

    /// <summary>It would lie on the buttons, and a paused level couldn't be left.</summary>
    [Fact]
    public void A_paused_level_makes_room_for_it()
    {
        var paused = m_device.Get<PopupLevelPaused>();
        bool hasLeft = false;
        paused.Open(static () => { }, () => hasLeft = true);
        m_device.WaitFor<PopupLevelPaused>();
        m_device.World.StepSeconds(0.6);
        Assert.NotNull(m_device.Popups.PopupRoot.FindDeep("Card"));
        m_device.Tap(paused, "Quit");
        Assert.True(m_device.World.StepUntil(() => hasLeft));
        Assert.Null(m_device.Popups.PopupRoot.FindDeep("Card"));
    }
}
