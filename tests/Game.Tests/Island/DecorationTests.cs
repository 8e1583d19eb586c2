using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Island;

/// <summary>Which decorations stand in the first room, and when.</summary>
public sealed class DecorationTests : IDisposable
{
    private const string Gift = "decoration_gift_ch1";

    private readonly GameStage m_stage = new();

    public void Dispose() => m_stage.Dispose();

    private static SceneObject Find(string name) => World.Current.Scenes.FindWithTag(RoomTags.DecorationsRoot)!.Find(name)!;

    [Fact]
    public void A_gift_waits_until_it_is_handed_over()
    {
        m_stage.GoHome(4);
        m_stage.SettleAtHome();
        Assert.Equal((false, true, false), (Find("Ice cart").IsActive, IsShown("Broken"), IsShown("Whole")));
        m_stage.Inventory.AddDecoration(Gift);
        UserPrefs.Instance!.SetInt("KeyDecorationItem_" + Gift, 1);
        EventManager.SendSimpleEvent(Events.InventoryUpdate);
        Assert.False(Find("Ice cart").IsActive);

        UserPrefs.Instance.SetInt("KeyDecorationItem_" + Gift, 0);
        List<string> created = [];
        EventManager.ConnectFor<DecorationCreatedEvent>(IslandMenus.Instance!, told => created.Add(told.decoration.Object.Name));
        EventManager.SendEvent(new DecorationClaimedEvent(Gift));
        Assert.Equal(["Ice cart", "Sand castle"], created);
        m_stage.World.StepSeconds(0.4);
        Assert.Equal((true, true), (Find("Ice cart").IsActive, IsShown("Broken")));
        m_stage.World.StepSeconds(2);
        Assert.Equal((false, true), (IsShown("Broken"), IsShown("Whole")));

        // The next time it stands there from the beginning.
        m_stage.GoHome(4);
        m_stage.Inventory.AddDecoration(Gift);
        EventManager.SendSimpleEvent(Events.InventoryUpdate);
        m_stage.World.StepSeconds(0.2);
        Assert.Equal((true, false, true), (Find("Ice cart").IsActive, IsShown("Broken"), IsShown("Whole")));
    }

    [Fact]
    public void What_lies_about_goes_when_its_owner_has_come_and_the_owners_things_come_along()
    {
        m_stage.GoHome(4);
        m_stage.SettleAtHome();
        Assert.Equal((true, false), (Find("Flotsam").IsActive, Find("Shell abacus").IsActive));
        var menus = IslandMenus.Instance!;
        int invitations = 0;
        EventManager.ConnectFor(menus, Events.RoomInvitationReceived, () => invitations++);
        menus.BuildControl.InviteHatchling("ch1_h2_dotty");
        Assert.Equal((true, 1), (Find("Shell abacus").IsActive, GameAnalytics.MapSummaryState.hatchlingUnlocks));
        EventManager.SendSimpleEvent(Events.InventoryUpdate);
        Assert.Equal((false, 0), (Find("Flotsam").IsActive, invitations));
        foreach (var entry in GameConfig.RoomConfigs![0].roomHatchlings!.Where(entry => m_stage.Inventory.GetHatchlingItem(entry.hatchling) == null).ToList())
            menus.BuildControl.InviteHatchling(entry.hatchling!);
        Assert.Equal(1, invitations);
        Assert.Equal(menus.BuildControl.Decorations.Count, menus.BuildControl.Decorations.Distinct().Count());
    }

    [Fact]
    public void A_room_without_decorations_can_be_lived_in()
    {
        m_stage.GoHome(4);
        m_stage.SettleAtHome();
        World.Current.Scenes.FindWithTag(RoomTags.DecorationsRoot)!.RemoveNow();
        int loaded = 0;
        EventManager.ConnectFor(IslandMenus.Instance!, Events.RoomDataLoaded, () => loaded++);
        IslandMenus.Instance!.BuildControl.OnLevelChanged();
        Assert.Equal(1, loaded);
        Assert.Contains(RoomTags.DecorationsRoot, Assert.Single(m_stage.Errors));
        m_stage.Errors.Clear();
    }

    private static bool IsShown(string part) => Find("Sand castle").Find("Look")!.Find(part)!.IsActive;
}
