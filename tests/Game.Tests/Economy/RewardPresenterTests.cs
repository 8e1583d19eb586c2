using System.Collections;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Island;
using Plumora.Game.Quests;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;
using LevelBoundItemTypes = Plumora.Game.Player.LevelBoundInventoryItem.LevelBoundItemTypes;

namespace Plumora.Game.Economy;

public sealed class RewardPresenterTests : IDisposable
{
    private readonly GameStage m_stage = new();
    private readonly Caller m_caller;

    public RewardPresenterTests()
    {
        m_stage.Start();
        m_stage.StartSounds();
        m_caller = new SceneObject("Caller").Add<Caller>();
    }

    public void Dispose() => m_stage.Dispose();

    private World World => m_stage.World;

    private ChestUnboxer Presenter => m_stage.Popups.ChestUnboxer;

    private IEnumerable<GachaRewardItem> Views => Presenter.Object.GetAllBelow<GachaRewardItem>();

    [Fact]
    public void Rewards_can_be_taken_while_everything_else_is_held()
    {
        using var touches = new InputHold();
        Presenter.PrepareForUnboxingNoChest();
        m_caller.StartRoutine(Presenter.CoUnboxRewards([Item(ItemTypes.HardCoin, 25)], true, true, false));
        Assert.True(World.StepUntil(() => Presenter.IsWaitingForClaim));
        World.StepSeconds(0.5);
        m_stage.Tap(Presenter.Object.FindDeep("Claim")!.Rect);
        Assert.False(Presenter.IsWaitingForClaim);
    }

    [Fact]
    public void A_chest_opens_its_items_line_up_and_fly_to_their_counters()
    {
        Presenter.PrepareForUnboxing("nobody knows this skin", ChestUnboxer.ChestSkeleton.Main);
        var chest = Figure("Chest");
        Assert.Equal(("basic", "ReadyOpen"), (chest.Skin!.Name, chest.CurrentName));
        var bar = m_stage.Popups.StatusBar;
        Assert.True(bar.Object.IsActive && !bar.GemShopButton.Object.IsActive && Presenter.IsChestUnboxerOpening);
        var reveal = m_caller.StartRoutine(Presenter.CoUnboxRewards([Item(ItemTypes.HardCoin, 25), Item(ItemTypes.CraftingToken, 7)], true, true, false));
        Assert.Equal("Opening", chest.CurrentName);

        // The back key has to wait; the opening takes 1.8 seconds, an item 1.85.
        m_stage.Listen(Events.BackButtonPressed);
        m_stage.PressBack();
        Assert.Empty(m_stage.Sent);
        World.StepSeconds(2.6);
        Assert.Equal(["25"], Views.Select(view => view.TextCounter));
        Assert.False(Presenter.IsWaitingForClaim);
        World.StepSeconds(4.4);
        Assert.True(Presenter.IsWaitingForClaim);
        Assert.Equal(0.7f, Views.First().Transform.LocalScale.X, 0.001f);
        m_stage.Tap(Presenter.Object.FindDeep("Claim")!.Rect);
        Assert.False(Presenter.IsWaitingForClaim);

        // The last one flies first, and its counter moves when it has arrived.
        World.StepSeconds(0.6);
        Assert.Equal("0", Counter("Craft"));
        World.StepSeconds(1.3);
        Assert.Equal("7", Counter("Craft"));
        World.StepSeconds(2.4);
        Assert.False(reveal.IsRunning);
        Assert.Equal((m_stage.Inventory.GetHardCoins() + 25).ToString(), Counter("Gems"));
        // Something else may take the chest's place on the stage before that.
        Presenter.PrepareForUnboxingNoChest();
        Presenter.Cleanup();
        World.Step();
        Assert.Empty(Presenter.Object.GetAllBelow<GachaRewardItem>(includeHidden: true));
        Assert.False(bar.Object.IsActive || Presenter.IsChestUnboxerOpening);
        Presenter.Cleanup();
        Assert.Equal(["ui_open_premium_chest", "find_gems", "find_coins", "ui_claimreward"], m_stage.Heard.Where(name => !name.Contains("coin_") && !name.Contains("gem_")).Distinct().Take(4));
    }

    [Theory]
    [InlineData("caller")]
    [InlineData("reboot")]
    [InlineData("popups")]
    public void A_reveal_that_is_cut_short_gives_everything_back(string how)
    {
        Presenter.PrepareForBreakEgg();
        bool hasGoneOn = false;
        m_caller.StartRoutine(Flow());
        World.StepSeconds(2.5);
        Assert.NotEmpty(Views);
        if (how == "caller")
            m_caller.Object.RemoveNow();
        else if (how == "reboot")
            EventManager.SendSimpleEvent(Events.GameManagerRebooting);
        else
            m_stage.Popups.CloseAllPopups();
        World.Step();
        World.Step();
        Assert.Empty(Views);
        Assert.False(Presenter.IsChestUnboxerOpening || m_stage.Popups.StatusBar.Object.IsActive || Figure("Egg").Object.IsActive);
        Assert.Equal(how != "caller", hasGoneOn);
        World.StepSeconds(5);
        Assert.False(Presenter.IsWaitingForClaim);
        Assert.Empty(Presenter.Object.GetAllBelow<GachaRewardItem>(includeHidden: true));

        IEnumerator Flow()
        {
            yield return Presenter.CoUnboxRewards([Item(ItemTypes.BirdCoin, 1), Item(ItemTypes.BirdCoin, 2)], true, true, false);
            hasGoneOn = true;
        }
    }

    [Fact]
    public void An_impatient_tap_hurries_the_reveal_until_it_waits()
    {
        m_caller.StartRoutine(Presenter.CoUnboxRewardsFast([Item(ItemTypes.BirdCoin, 1)], true, false, false));
        m_stage.Point(Vector3.Zero, true);
        m_stage.Point(Vector3.Zero, true);
        m_stage.Point(Vector3.Zero, false);
        Assert.Equal(2, World.Time.TimeScale);
        World.StepSeconds(1);
        Assert.True(Presenter.IsWaitingForClaim);
        Assert.Equal(1, World.Time.TimeScale);
    }

    [Fact]
    public void A_duplicate_outfit_tells_why_it_turns_into_coins()
    {
        IslandData.Instance!.m_hatchlingsData =
            [new HatchlingInfo { stringId = "ch1_h1_pip", outfits = [new OutfitInfo { outfitId = "ch1_pip_hat", rarity2 = OutfitInfo.Rarity2.Epic }] }];
        var coins = Item(ItemTypes.BirdCoin, 500);
        coins.replacedItem = new GachaGiftItem { type = ItemTypes.Outfit, stringId = "ch1_pip_hat" };
        m_caller.StartRoutine(Presenter.CoGrantRewards([coins], false));
        World.StepSeconds(1);
        var outfit = Presenter.Object.GetBelow<GachaOutfitRewardItem>()!;
        Assert.Equal("You already own this outfit!", outfit.Text);
        Assert.False(ChestUnboxer.IsSpecialItem(new RewardTuple(outfit.Object, coins.replacedItem)));
        Assert.True(ChestUnboxer.IsSpecialItem(new RewardTuple(outfit.Object, new GachaGiftItem { type = ItemTypes.Outfit, stringId = "ch1_pip_hat" })));
        Assert.False(ChestUnboxer.IsSpecialItem(new RewardTuple(outfit.Object, new GachaGiftItem { type = ItemTypes.Outfit, stringId = "unheard of" })));
        World.StepSeconds(2);
        Assert.False(outfit.IsAlive);
        Assert.Equal("500", Assert.Single(Views).TextCounter);
        Assert.Contains("objectiveblock_destroyed", m_stage.Heard);
        Assert.Same(coins, Presenter.GetLastReward()!.data);
    }

    [Fact]
    public void A_new_outfit_sends_its_coins_ahead_and_an_unknown_one_none()
    {
        IslandData.Instance!.m_hatchlingsData =
            [new HatchlingInfo { stringId = "ch1_h1_pip", outfits = [new OutfitInfo { outfitId = "ch1_pip_hat", rarity2 = OutfitInfo.Rarity2.Rare }] }];
        var bar = m_stage.Popups.StatusBar;
        m_stage.Popups.ShowStatusBar();
        bar.CounterUpdateSuspended = true;
        string Bonus() => bar.Object.FindDeep("Centerpiece")!.FindDeep("Number")!.Get<Label>()!.Text;
        int coins = IslandData.Instance.GetOutfitInfo("ch1_pip_hat")!.GetCoinBonus();
        Assert.True(coins > 1);
        var flight = m_caller.StartRoutine(Presenter.CoUnboxRewards([new GachaGiftItem { type = ItemTypes.Outfit, stringId = "ch1_pip_hat" }], true, true, true));
        World.StepSeconds(1.6);
        Assert.Equal(coins.ToString(), Bonus());
        Assert.True(flight.IsRunning);
        World.StepSeconds(1.2);
        Assert.False(flight.IsRunning);
        Presenter.Cleanup();
        flight = m_caller.StartRoutine(Presenter.CoUnboxRewards([new GachaGiftItem { type = ItemTypes.Outfit, stringId = "unheard of" }], true, true, true));
        World.StepSeconds(2);
        Assert.False(flight.IsRunning);
        Assert.Equal(coins.ToString(), Bonus());
    }

    [Fact]
    public void Seven_rows_scroll_and_every_reward_stands_in_its_place()
    {
        var items = Enumerable.Range(1, 8).Select(count => Item(ItemTypes.BirdCoin, count)).Prepend(Item(ItemTypes.Decoration, 1)).ToArray();
        m_caller.StartRoutine(Presenter.CoUnboxRewardsFast(items, true, false, false));
        Assert.True(World.StepUntil(() => Presenter.IsWaitingForClaim, 60 * 16));
        var cells = Presenter.Object.GetAllBelow<RewardCell>();
        Assert.Equal(8, cells.Count);
        Assert.All(cells, cell => Assert.True(cell.Object.Children[0].Transform.LocalPosition.Length() < 0.5f));
        Assert.True(cells[0].Get<OpacityGroup>()!.Opacity < 0.01f && cells[7].Get<OpacityGroup>()!.Opacity > 0.99f);
    }

    /// <summary>What the dig reveals at once flies at once; the corner marker stays until the last one has come.</summary>
    [Fact]
    public void Flights_that_overlap_share_the_corner()
    {
        var field = QuestDigGrid.Template.Make().Get<QuestDigGrid>()!;
        field.Setup(new bool[25]);
        var reveal = m_caller.StartRoutine(Presenter.CoUndigRewardsFast(field, 0, [.. Enumerable.Repeat(0, 4).Select(_ => Item(ItemTypes.BoosterHammer, 1))], Camera.Main));
        for (int i = 0; i < 5; i++)
            World.Step();
        Assert.False(reveal.IsRunning);
        Assert.Equal(4, Views.Count());
        var corner = Presenter.GetLowerRightCorner();
        World.StepSeconds(0.98);
        Assert.True(Views.Count() < 4 && corner.Object.IsActive);
        Assert.Equal(130, corner.AnchoredPosition.Y);
        World.StepSeconds(0.2);
        Assert.False(corner.Object.IsActive);
        Assert.Empty(Views);
        Assert.NotNull(Presenter.GetLastReward());
    }

    [Fact]
    public void Views_of_the_caller_fly_from_the_last_to_the_first_and_stay_the_callers()
    {
        GachaGiftItem[] items = [Item(ItemTypes.BirdCoin, 1), Item(ItemTypes.BirdCoin, 2), Item(ItemTypes.BirdCoin, 3)];
        var views = items.Select(item => Presenter.SetupRewardTuple(item).go).ToList();
        var left = new List<int>();
        m_caller.StartRoutine(Presenter.CoGrantManyRewardsReverse(views, items, () => left.Add(views.Count(view => view.ActiveSelf))));
        World.StepSeconds(3.4);
        Assert.Equal([2, 1, 0], left);
        Presenter.Cleanup();
        Assert.All(views, view => Assert.True(view.IsAlive && !view.IsRemoving));
    }

    /// <summary>The shop shows many things lower, below its own sign.</summary>
    [Fact]
    public void A_find_stands_in_its_usual_place_whatever_was_shown_before()
    {
        var field = QuestDigGrid.Template.Make().Get<QuestDigGrid>()!;
        field.Setup(new bool[25]);
        float usual = Dig();
        m_caller.StartRoutine(Presenter.CoUnboxRewards([.. Enumerable.Range(1, 8).Select(count => Item(ItemTypes.BirdCoin, count))], Vector3.Zero, true, false, false, 300));
        Assert.True(World.StepUntil(() => Presenter.IsWaitingForClaim, 60 * 30));
        Presenter.Cleanup();
        Assert.Equal(usual, Dig(), 0.01f);

        float Dig()
        {
            m_caller.StartRoutine(Presenter.CoUndigRewards(field, 0, [Item(ItemTypes.BirdCoin, 1)], Camera.Main));
            World.StepSeconds(0.8);
            float height = Assert.Single(Views).Transform.Position.Y;
            World.StepSeconds(3);
            return height;
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nothing_of_the_callers_hangs_in_the_air_once_its_flight_is_cut_short(bool isCallerThere)
    {
        var home = new SceneObject("Popup", m_stage.Popups.PopupRoot, isRect: true);
        GachaGiftItem[] items = [Item(ItemTypes.BirdCoin, 1), Item(ItemTypes.BirdCoin, 2)];
        var views = items.Select(item => Presenter.SetupRewardTuple(item).go).ToList();
        views.ForEach(view => view.SetParent(home));
        m_caller.StartRoutine(Presenter.CoGrantManyRewards(views, items));
        World.StepSeconds(0.4);
        if (!isCallerThere)
            home.Remove();
        m_stage.Popups.CloseAllPopups();
        World.StepSeconds(3);
        Assert.Empty(Views);
        Assert.Equal(isCallerThere, views[0].IsAlive);
    }

    [Fact]
    public void Items_of_none_are_told_and_the_reveal_goes_on()
    {
        m_caller.StartRoutine(Presenter.CoUnboxRewards(null!, true, true, false));
        World.Step();
        Assert.Equal(["ChestUnboxer :: PopOutItems :: rewards is null"], m_stage.Errors);
        Assert.True(Presenter.IsWaitingForClaim);
        Presenter.OnButtonClaim();
        World.StepSeconds(0.2);
        Assert.False(Presenter.IsChestUnboxerOpening);
        m_caller.StartRoutine(Presenter.CoUnboxErrorMessage());
        World.StepSeconds(0.8);
        Assert.True(Presenter.IsWaitingForClaim);
    }

    [Theory]
    [InlineData(ItemTypes.BirdCoin, 0, "", "", true)]
    [InlineData(ItemTypes.UnlimitedLives, 1, "1", "1 minute", false)]
    [InlineData(ItemTypes.UnlimitedLives, 59, "59", "59 min", false)]
    [InlineData(ItemTypes.MicroMissionBoost2, 119, "119", "1 hour", false)]
    [InlineData(ItemTypes.PreGameBoosterPyrraVexelTemp, 150, "150", "2 hours", false)]
    [InlineData(ItemTypes.PreGameBoosterThudra, 3, "3", "Use it before a level", true)]
    [InlineData(ItemTypes.LevelBoundInventoryItem, 1, "1", "For an upcoming level", false, LevelBoundItemTypes.ExtraMoves)]
    [InlineData(ItemTypes.LevelBoundInventoryItem, 1, "1", "", true)]
    [InlineData(ItemTypes.QuestKey, 1, "1", "", false)]
    public void A_view_says_how_much_and_for_how_long(
        ItemTypes type, int count, string counter, string description, bool hasCounter, LevelBoundItemTypes bound = LevelBoundItemTypes.None)
    {
        var view = Presenter.SetupRewardTuple(new GachaGiftItem { type = type, count = count, levelBoundType = bound }).go.Get<GachaRewardItem>()!;
        World.Step();
        Assert.Equal(
            (counter, description, hasCounter),
            (view.TextCounter, view.Object.FindDeep("Description")!.Get<Label>()!.Text, view.CounterBackground.Object.IsActive));
    }

    [Fact]
    public void Every_type_has_a_picture_a_name_and_a_place_to_fly_to()
    {
        foreach (var type in Enum.GetValues<ItemTypes>().Except([ItemTypes.Unknown]))
        {
            var view = Presenter.SetupRewardTuple(Item(type, 1)).go;
            Assert.True(view.Get<IRewardItem>()!.FlyAwayTarget != null, type.ToString());
            Assert.True(type == ItemTypes.Outfit || view.Get<GachaRewardItem>()!.Icon != null, type.ToString());
        }

        World.Step();
        Assert.DoesNotContain(m_stage.Warnings, warning => warning.StartsWith("LOCALIZATION", StringComparison.Ordinal));
        Assert.Empty(m_stage.Errors);
    }

    private static GachaGiftItem Item(ItemTypes type, int count) => new() { type = type, count = count };

    private string Counter(string name) => m_stage.Popups.StatusBar.Object.FindDeep(name)!.FindDeep("Text")!.Get<Label>()!.Text;

    private Figure Figure(string name) => Presenter.Object.FindDeep(name)!.Get<Figure>()!;

    private sealed class Caller : Component;
}
