using System.Net;
using Plumora.Backend.Calendar;
using Plumora.Backend.Players;
using Plumora.Backend.Web;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Backend.Events;

/// <summary>The pass from its welcome gift to what a season leaves behind.</summary>
public sealed class BattlePassTests : OwnServer
{
    private const string Claim = "/event/battlepass/claim";
    private const string Doubler = "/event/battlepass/claimfreetokendoubler";

    private bool m_isAnswerLost;

    public BattlePassTests() : base(static clock => new ServerSettings
    {
        Clock = clock,
        Calendar = new EventCalendar { roundDays = 28, firstMonday = new DateOnly(2026, 12, 21), windows = [new EventCalendar.Window { @event = "BattlePass", until = 27 }] },
        Hosts = [.. Features.MakeAll<FeatureHost>(), new TillHost()],
    })
    {
        Assert.Empty(m_game.Tell().events);
        var payload = m_game.Payload();
        payload.lastLevelIndex = 5;
        payload.islandTutorialProgress = (long)TutorialBase.Progress.D6Completed;
        m_game.Tell(payload);
    }

    /// <summary>Games say by themselves which videos were watched.</summary>
    [Fact]
    public void No_video_stands_for_what_is_sold()
    {
        string product = Tell().premiumProductId;
        m_game.Tell(new Inventory.OperationVideoReward(product));
        Assert.Equal((true, false), (product.Length > 0, Tell().premiumUnlocked));
    }

    [Fact]
    public void Only_what_is_full_bought_and_still_there_can_be_taken()
    {
        var season = Tell();
        Assert.Equal((21, 1, 0, false), (season.milestoneRewards.Length, season.milestone, season.progress, season.premiumUnlocked));
        Assert.All(season.milestoneRewards, static step => Assert.True(step.freeRewards.Length > 0 && step.premiumRewards.Length > 1));
        string[] outfits = [.. season.milestoneRewards.SelectMany(static step => step.premiumRewards).Where(static line => line.type == ItemTypes.Outfit).Select(static line => line.stringId)];
        Assert.Equal((4, 4), (outfits.Distinct().Count(), outfits.Count(static id => id.Length > 0)));

        Assert.Equal(season.milestoneRewards[0].freeRewards[0].min, Take(0).Single().count);
        AssertRefused(0, 1, -1, 21, 99);
        AssertRefused(0, isPremium: true);
        Assert.Equal((1, 1), (Win(1).progress, Tell().milestone));
        Assert.Equal((0, 2), (Win(1).progress, Tell().milestone));
        TillHost.Pay(m_game, season.outOfMovesPremiumProductId);
        Assert.Equal(season.milestoneRewards[1].premiumRewards.Length, Take(1, isPremium: true).Length);
        Take(1);
        AssertRefused(1, 2);

        // Behind the last step the same gift comes again and again.
        Assert.Equal((21, 0, 0), (Win(78).milestone, Tell().progress, Tell().repeatRewardsUnclaimed));
        Assert.Equal((23, 1, 2), (Win(13).milestone, Tell().progress, Tell().repeatRewardsUnclaimed));
        Assert.NotEmpty(Take(23));
        Assert.NotEmpty(Take(23));
        AssertRefused(23);
    }

    [Fact]
    public void While_the_doubler_runs_a_win_gives_two_stamps()
    {
        m_game.Merge(m_game.Ask<PlayerStatusResponse>(Doubler, m_game.Payload()));
        Assert.Equal(HttpStatusCode.BadRequest, m_game.Ask<PlayerStatusResponse>(Doubler, m_game.Payload()).Status);
        Assert.Equal(2, Win(1).milestone);
        m_clock.Now = m_clock.Now.AddMinutes(60);
        Assert.Equal(1, Win(1).progress);

        // Who buys late is helped along; who buys twice has the next season's, too.
        Wait(days: 15);
        TillHost.Pay(m_game, "battle_pass");
        TillHost.Pay(m_game, "battle_pass");
        Assert.Equal((true, m_clock.Now.AddMinutes(120)), (Tell().premiumUnlocked, DateTime.UnixEpoch.AddMilliseconds(Tell().SBP_tokenDoublerEndTime)));
        Wait(days: 14);
        Assert.Equal((true, false, 0L), (Tell().premiumUnlocked, Tell().SBP_claimedFreeTokenDoubler, Tell().SBP_tokenDoublerEndTime));
        Wait(days: 28);
        Assert.False(Tell().premiumUnlocked);
    }

    [Fact]
    public void A_pass_that_was_paid_for_outlasts_a_clock_that_is_weeks_ahead_for_a_moment()
    {
        Tell();
        TillHost.Pay(m_game, "battle_pass");
        Assert.True(Tell().premiumUnlocked);
        Wait(days: 30);
        Assert.False(Tell().premiumUnlocked);
        Wait(days: -30);
        Assert.True(Tell().premiumUnlocked);
    }

    [Fact]
    public void Every_second_season_is_the_lantern_pass_from_beginning_to_end()
    {
        bool isFirst = Tell().isThemed;
        foreach (bool isOther in new[] { false, true, false })
        {
            Assert.Equal(isFirst != isOther, Tell().isThemed);
            Wait(days: 26);
            Assert.Equal(isFirst != isOther, Tell().isThemed);
            Wait(days: 2);
            // What it leaves behind has its name, too.
            Assert.Equal(isFirst != isOther, m_game.Tell().itemBundles[^1].sourceData.ContainsKey(nameof(MiniEventInfo.isThemed)));
        }
    }

    [Fact]
    public void A_season_gives_every_gift_once_and_leaves_the_rest_in_one_bundle()
    {
        var first = Tell();
        TillHost.Pay(m_game, "battle_pass");
        int taken = 0, left = 3;
        for (int day = 0; day < 26; day++, Wait(days: 1))
        {
            var now = Win(4);
            for (int step = 0; step < Math.Min(now.milestone, first.milestoneRewards.Length - left); step++)
            {
                foreach (bool isPremium in new[] { false, true })
                {
                    if ((isPremium ? now.milestonePremiumRewardsClaimed : now.milestoneFreeRewardsClaimed)[step])
                        continue;
                    // Now and then the game is closed before it hears of its gifts, and asks again.
                    m_isAnswerLost = ++taken % 3 == 0;
                    Take(step, isPremium);
                }
            }
        }

        Assert.Equal(2 * (first.milestoneRewards.Length - left), taken);
        int repeats = Tell().repeatRewardsUnclaimed;
        Assert.Equal((104 - 80) / 6, repeats);
        Wait(days: 2);
        var next = m_game.Tell();
        var bundle = Assert.Single(next.itemBundles);
        var owed = first.milestoneRewards[^left..].SelectMany(static step => step.freeRewards.Concat(step.premiumRewards))
            .Concat(Enumerable.Repeat(first.repeatRewards!.rewards, repeats).SelectMany(static again => again)).ToList();
        Assert.Equal(BundleSource.BattlePass, bundle.source);
        foreach (var kind in owed.GroupBy(static line => line.type))
            Assert.Equal(kind.Sum(static line => line.min), Assert.Single(bundle.items, gift => gift.type == kind.Key).count);
        var season = Assert.Single(next.events);
        Assert.Equal((1, 0, 0, false), (season.milestone, season.progress, season.repeatRewardsUnclaimed, season.premiumUnlocked));
        Assert.DoesNotContain(true, season.milestoneFreeRewardsClaimed.Concat(season.milestonePremiumRewardsClaimed));
    }

    private GachaGiftItem[] Take(int step, bool isPremium = false)
    {
        var payload = m_game.Payload();
        if (m_isAnswerLost)
            m_game.Ask<BattlePassMilestoneClaimResponse>(Path(step, isPremium), payload);
        m_isAnswerLost = false;
        return m_game.Merge(m_game.Ask<BattlePassMilestoneClaimResponse>(Path(step, isPremium), payload)).giftItems;
    }

    private static string Path(int step, bool isPremium) => $"{Claim}?milestoneIndex={step}&isPremium={isPremium}";

    private void AssertRefused(params int[] steps) => Assert.All(steps, step => AssertRefused(step, isPremium: false));

    private void AssertRefused(int step, bool isPremium) =>
        Assert.Equal(HttpStatusCode.BadRequest, m_game.Ask<BattlePassMilestoneClaimResponse>(Path(step, isPremium), m_game.Payload()).Status);

    private MiniEventInfo Win(int count) => Assert.Single(m_game.TellOfWins(Enumerable.Range(0, count).Select(static _ => new Inventory.OperationUpdateBattlePassProgress())).events);

    private void Wait(int days)
    {
        m_clock.Now = m_clock.Now.AddDays(days);
        m_game.SignInAgain();
    }

    private MiniEventInfo Tell(params Inventory.OperationBase[] operations) => Assert.Single(m_game.Tell(operations).events);
}
