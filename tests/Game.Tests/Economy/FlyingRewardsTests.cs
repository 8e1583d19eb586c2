using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Economy;

public sealed class FlyingRewardsTests : IDisposable
{
    private readonly GameStage m_stage = new GameStage().Start();

    public void Dispose() => m_stage.Dispose();

    private World World => m_stage.World;

    [Fact]
    public void Copies_start_one_after_the_other_and_go_when_their_trails_have_ended()
    {
        var source = Box("Source");
        var flying = source.Add(new UIFlyingObject
        {
            m_template = new Template("Coin", made => made.AddPicture("Icon", "icons/coin"), isRect: true), m_sourceTransform = source.Rect,
        });
        Assert.Null(flying.Play());
        Assert.Equal(["Flying object target not set. Source"], m_stage.Errors);
        Assert.Equal(3.8f, flying.TotalDuration, 0.001f);

        double? received = null;
        double start = World.Time.RealTimeExact;
        flying.m_receivedEvent = () => received = World.Time.RealTimeExact - start;
        flying.TargetTransform = m_stage.Popups.StatusBar.CoinsCountTransform;
        Assert.Equal("FlyingObj4", flying.Play()!.Name);
        int Seen() => m_stage.Popups.Object.Children.Count(child => child.Name.StartsWith("FlyingObj", StringComparison.Ordinal) && child.ActiveSelf);
        World.StepSeconds(0.7);
        Assert.Equal(3, Seen());
        World.StepSeconds(0.7);
        Assert.Equal(1.3, received!.Value, 0.05);
        World.StepSeconds(2);
        Assert.Equal(1, Seen());
        World.StepSeconds(0.2);
        Assert.Equal(0, Seen());
        Assert.Equal(
            [Vector3.Zero, new Vector3(10, -1, 0), new Vector3(0, 2, 0), new Vector3(10, 0, 0)],
            UIFlyingObject.MakePath(Vector3.Zero, new Vector3(10, 0, 0), new Vector3(0, 2, 0), new Vector3(0, -1, 0)));
    }

    [Fact]
    public void Gems_spring_up_and_find_their_counter()
    {
        m_stage.Popups.ShowStatusBar();
        var source = Box("Source");
        var gems = source.Add(new FlyingGems { SelfDestructWhenComplete = true });
        bool isDone = false;
        gems.Open(() => isDone = true, source.Rect);
        World.StepSeconds(1.5);
        Assert.InRange(source.Children.Count, 4, 6);
        Assert.True(World.StepUntil(() => isDone, 60 * 5));
        Assert.Empty(source.Children);
        World.Step();
        Assert.False(source.IsAlive);
    }

    [Theory]
    [InlineData(3, "+3")]
    [InlineData(-3, "-3")]
    [InlineData(0, "0")]
    public void A_gain_shows_stays_and_goes(int count, string text)
    {
        var (gain, label) = MakeGain();
        gain.SetCount(count);
        Assert.Equal(text, label.Text);
        Assert.False(gain.m_tweenRoot.ActiveSelf);
        bool isDone = false;
        gain.m_onComplete = () => isDone = true;
        gain.Play();
        gain.Object.SetActive(false);
        World.StepSeconds(1);
        Assert.Equal(1, gain.m_tweenRoot.Transform.LocalScale.X);
        World.StepSeconds(gain.TotalDuration - 0.9);
        Assert.True(isDone && !gain.m_tweenRoot.ActiveSelf);
    }

    [Fact]
    public void In_a_wide_window_a_gain_stays_with_its_button_beside_the_games_area()
    {
        World.Screen.Resize(1400, 900);
        var (gain, _) = MakeGain();
        gain.Object.At(-World.Screen.Units.X / 2 - 150, 0);
        gain.Play();
        World.StepSeconds(1);
        Assert.Equal(gain.Transform.Position.X, gain.m_tweenRoot.Transform.Position.X, 0.01f);
    }

    [Fact]
    public void A_screen_that_closes_during_a_gain_doesnt_leave_the_game_in_a_hurry()
    {
        var (gain, _) = MakeGain();
        gain.Play();
        World.StepSeconds(0.2);
        Assert.True(m_stage.Popups.FastForward.isOn);
        gain.Object.RemoveNow();
        Assert.False(m_stage.Popups.FastForward.isOn);
    }

    [Fact]
    public void An_entry_unfolds_and_pushes_the_others_apart()
    {
        var column = m_stage.Popups.Object.AddColumn("List").Sized(400, 1000).Object;
        var entry = column.AddBox("Entry").Sized(400, 200);
        entry.Add<LayoutElement>();
        entry.Add<UIItemRevealEffect>();
        World.Step();
        Assert.InRange(entry.Rect.Height, 1, 60);
        World.StepSeconds(0.4);
        Assert.Equal((200, 1), (entry.Rect.Height, entry.Transform.LocalScale.Y));
    }

    [Theory]
    [InlineData(ItemTypes.UnlimitedLives, 1, "1 minute")]
    [InlineData(ItemTypes.UnlimitedLives, 45, "45 min")]
    [InlineData(ItemTypes.MicroMissionBoost3, 90, "1 hour")]
    [InlineData(ItemTypes.BattlePassTokenDoubler, 150, "2 hours")]
    [InlineData(ItemTypes.BirdCoin, 350, "350")]
    [InlineData(ItemTypes.BirdCoin, 1, null)]
    [InlineData(ItemTypes.QuestKey, 5, null)]
    public void A_cell_shows_a_number_only_where_it_says_something(ItemTypes type, int amount, string? text)
    {
        var slot = ShopBundleItem.AddSlot(m_stage.Popups.Object);
        slot.Object.Add(new ItemRewardR650 { m_item = slot }).SetupUI(new GiftConfig.GiftBucketReward { type = type, min = amount });
        Assert.Equal(text == null ? [] : [text], slot.Object.GetAllBelow<Label>().Where(label => label.Object.Name != "Rarity").Select(label => label.Text));
        Assert.NotNull(slot.Icon);
    }

    [Fact]
    public void An_outfit_in_a_cell_has_no_empty_counter()
    {
        var slot = ShopBundleItem.AddSlot(m_stage.Popups.Object);
        slot.Object.Add(new ItemRewardR650 { m_item = slot, ShowsSingle = true }).SetupUI(new GiftConfig.GiftBucketReward { type = ItemTypes.Outfit, min = 1 });
        Assert.False(slot.Object.FindDeep("Blip")!.ActiveSelf);
    }

    private SceneObject Box(string name) => m_stage.Popups.Object.AddBox(name);

    private (UITokenGain Gain, Label Label) MakeGain()
    {
        Label label = null!;
        var gain = new Template("Gain", made =>
        {
            var root = made.AddBox("Root");
            label = root.AddLabel("Text", "", 40);
            made.Add(new UITokenGain { m_sourceTransform = made.Rect, m_tweenRoot = root, m_textDisplay = label });
        }, isRect: true).Copy<UITokenGain>(m_stage.Popups.Object);
        return (gain, label);
    }
}
