using Plumora.Engine;
using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game.Economy;

public sealed class RewardClaimTests : IDisposable
{
    private readonly GameStage m_stage = new GameStage().Start();

    private ChestUnboxer Presenter => m_stage.Popups.ChestUnboxer;

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void A_screen_that_goes_before_the_answer_leaves_nothing_behind()
    {
        new SceneObject("Services").Add<Hatch>().InternetReachability = Hatch.Reachability.ReachableViaLocalAreaNetwork;
        Hatch.Services!.Object.RemoveNow();
        var screen = new SceneObject("Screen").Add<OpacityGroup>();
        Action<GameRequestError, HatchlingDiveClaimChestResponse?>? answer = null;
        Assert.True(new RewardClaim(screen).Start<HatchlingDiveClaimChestResponse>(handler =>
        {
            Presenter.PrepareForUnboxing(null, ChestUnboxer.ChestSkeleton.Main);
            answer = handler;
        }, response => Presenter.CoOpen(response.giftItems)));
        m_stage.World.Step();
        Assert.Equal((true, true), (Presenter.IsChestUnboxerOpening, m_stage.Popups.IsGlobalInputBlocked));
        screen.Object.Remove();
        m_stage.World.Step();
        answer!(GameRequestError.NoError, new HatchlingDiveClaimChestResponse { giftItems = [] });
        m_stage.World.Step();
        Assert.Equal((false, false), (Presenter.IsChestUnboxerOpening, m_stage.Popups.IsGlobalInputBlocked));
    }

    [Fact]
    public void Touches_wait_for_the_answer_and_then_take_what_came()
    {
        new SceneObject("Services").Add<Hatch>().InternetReachability = Hatch.Reachability.ReachableViaLocalAreaNetwork;
        Hatch.Services!.Object.RemoveNow();
        var claim = new RewardClaim(m_stage.Popups);
        Action<GameRequestError, HatchlingDiveClaimChestResponse?>? answer = null;
        Assert.True(Start());
        m_stage.World.Step();
        Assert.True(m_stage.Popups.IsGlobalInputBlocked);
        answer!(GameRequestError.NoError, new HatchlingDiveClaimChestResponse { giftItems = [new GachaGiftItem { type = Inventory.ItemTypes.HardCoin, count = 5 }] });
        m_stage.World.StepSeconds(6);
        Assert.True(Presenter.IsWaitingForClaim);
        Assert.False(Start());
        m_stage.Tap(Presenter.Object.FindDeep("Claim")!.Rect);
        m_stage.World.StepSeconds(4);
        Assert.Equal((false, false, false), (claim.IsRunning, Presenter.IsWaitingForClaim, m_stage.Popups.IsGlobalInputBlocked));

        bool Start() => claim.Start<HatchlingDiveClaimChestResponse>(
            handler => answer = handler, response => Presenter.CoUnboxRewards(response.giftItems, isChestWithLocks: true, playAudio: false, autoClaim: false));
    }
}
