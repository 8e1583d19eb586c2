using Plumora.Engine;
using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game.Debug;

/// <summary>What testers see and do about rewards, adverts and decorations.</summary>
public sealed class RewardPagesTests : IDisposable
{
    private readonly GameStage m_stage = new GameStage().Start("--cheats");
    private readonly DebugPanel m_panel;

    public RewardPagesTests() => m_panel = m_stage.OpenPanel();

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void The_first_waiting_bundle_is_claimed_and_the_others_stay_listed()
    {
        foreach (var (id, source) in ((string, BundleSource)[])[("one", BundleSource.TowerFortune), ("two", BundleSource.CollectEvent)])
            PlayerState.Current.Bundles.Add(new ItemBundle { id = id, source = source, items = [new GachaGiftItem { type = Inventory.ItemTypes.HardCoin, count = 7 }] });
        int gems = m_stage.Inventory.GetHardCoins();
        m_panel.Click("Mailbox");
        m_panel.Click("Claim first");
        string text = m_panel.Find("Pages").Find("Mailbox")!.GetAllBelow<Label>().First(static label => label.Object.Parent!.Name == "Info").Text;
        Assert.Equal(
            $"HasUnclaimedBundles: True\nUnclaimedBundlesCount:1\nHasClaimableBundles: False\nClaimableBundlesCount:0\n{DebugPanel.Separator}"
            + $"Unclaimed bundles:\nId: two, Source: CollectEvent\n{DebugPanel.Separator}Claimed rewards:\nHardCoin(7)\n{DebugPanel.Separator}", text);
        Assert.Equal(gems + 7, m_stage.Inventory.GetHardCoins());
    }

    [Fact]
    public void An_advert_is_as_it_really_is_until_its_button_is_pressed()
    {
        m_panel.Click("ADS");
        var services = m_stage.Services;
        Assert.False(services.IsAdsReady(HatchServices.PlacementVideoGetLife));
        m_panel.Click("VideoReward GetLife");
        m_stage.World.StepSeconds(0.2);
        Assert.True(services.IsAdsReady(HatchServices.PlacementVideoGetLife));
        Assert.False(services.IsAdsReady(HatchServices.PlacementVideoRewardGacha));
        Assert.Equal("VideoReward GetLife True", m_panel.Find("VideoReward GetLife").GetBelow<Label>()!.Text);
        m_panel.Click("Newsfeed counter");
        Assert.Equal(1, services.GetAdsNewContentCount(HatchServices.PlacementNewsFeed));

        int failed = 0;
        services.DebugFailVideoReward = true;
        services.ShowVideoForReward(HatchServices.PlacementVideoGetLife, static () => Assert.Fail("It brought something"), () => failed++);
        Assert.Equal(1, failed);
    }

    [Fact]
    public void Only_decorations_that_a_room_knows_can_be_unlocked()
    {
        m_panel.Click("Decos");
        m_stage.World.StepSeconds(0.2);
        Assert.False(m_panel.Find("Unlock deco in pirates").Get<Button>()!.Interactable);
        m_panel.Click("Unlock deco in underwater");
        Assert.Equal(["decoration_gift_underwater1"], m_stage.Inventory.GetItemsByType(Inventory.ItemTypes.Decoration).Select(static item => item.stringId));
        Assert.False(m_panel.Visible);
    }
}
