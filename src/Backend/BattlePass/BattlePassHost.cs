/*
 * Runs a player's battle pass season, from Begin, which copies the configured steps into the
 * event's info, to End, which bundles what was earned and not taken. In between, Follow turns won
 * levels into progress and finished steps, and the claim call hands out their gifts. A payment or
 * doubler minutes may arrive when no season runs: GrantProduct and Take then note them in Kept,
 * and a later Begin draws on them. Claim and End both go by milestone, the claimed flags and
 * premiumUnlocked, so a change to one of these has to suit both.
 */
using System.Text.Json;
using Plumora.Backend.Events;
using Plumora.Backend.Players;
using Plumora.Game.Economy;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Backend.BattlePass;

/// <summary>Stamps the pass for every won level, hands out its gifts, and notes who has paid for the second row.</summary>
internal sealed class BattlePassHost : EventHost<BattlePassHost.Kept>
{
    private const string Sender = "battlepass";
    private const long MsPerMinute = 60_000;

    public override bool CountsAlone => true;

    protected override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.BattlePass;

    public override void AddCalls(CallBook calls)
    {
        // Claim runs before Grant and throws when there is nothing to take, so a refused claim
        // gives no gifts.
        calls.Add("/event/battlepass/claim", static (visit, call) => new BattlePassMilestoneClaimResponse
        {
            giftItems = visit.Rewards.Grant(Claim(Need(visit), call.Number("milestoneIndex"), call.Flag("isPremium")).Select(visit.Rewards.Draw), Sender),
        });
        calls.Add("/event/battlepass/claimfreetokendoubler", static (visit, _) =>
        {
            var info = Need(visit);
            if (info.SBP_claimedFreeTokenDoubler)
                throw new RefusedCallException("This season's free doubler has been used");
            info.SBP_claimedFreeTokenDoubler = true;
            DoubleFor(visit, info, ConfigOf(visit)?.freeTokenDoublerDuration ?? 0);
            return new PlayerStatusResponse();
        });
    }

    public override bool Allows(Visit visit, Inventory.OperationBase operation) => operation is Inventory.OperationUpdateBattlePassProgress && visit.IsOwedForWin(operation);

    public override void Follow(Visit visit, Inventory.OperationBase operation)
    {
        if (operation is not Inventory.OperationUpdateBattlePassProgress || visit.Player.Events.Logic<BattlePassLogic>() is not { Info: { } info } pass)
            return;
        // The amount comes from the pass's own logic. Of the operation that the game sent, nothing
        // but its type is looked at.
        info.progress += pass.TokensOfWin;
        // One win can finish several steps, and the price is read anew for each. With 8 tokens, a
        // win of 5 and a step at 10, the 13 become 3 and the next step begins. A price of 0 ends
        // the loop, which would otherwise never stop.
        while (pass.GetCurrentMilestoneScore is > 0 and var score && info.progress >= score)
        {
            info.progress -= score;
            // The question is about the step just finished, for milestone moves on only after its
            // old value was passed.
            if (pass.IsRepeatMilestone(info.milestone++))
                info.repeatRewardsUnclaimed++;
        }
    }

    /// <summary>Minutes in which a win counts twice. Between two seasons they wait for the next one.</summary>
    public override bool Take(Visit visit, GachaGiftItem gift)
    {
        if (gift.type != ItemTypes.BattlePassTokenDoubler)
            return false;
        var kept = visit.Own<Kept>();
        if (kept.info is { } info)
            DoubleFor(visit, info, gift.count);
        else
            kept.waitingMinutes += gift.count;
        return true;
    }

    /// <summary>Nobody pays for nothing: what this season has no use for opens the next one.</summary>
    public override void GrantProduct(Visit visit, string product)
    {
        var (info, config) = (Find(visit), ConfigOf(visit));
        // Both are asked because info keeps the product names from when the season began, while
        // the configuration may have others by now, and without a season it is the only one to
        // ask.
        if (product != info?.premiumProductId && product != info?.outOfMovesPremiumProductId
            && product != config?.premiumProductId && product != config?.outOfMovesPremiumProductId)
        {
            return;
        }

        // True without a season as well as with one that is paid for already. In both cases the
        // payment waits in Kept.
        if (info is not { premiumUnlocked: false })
        {
            visit.Own<Kept>().waitingPasses++;
            return;
        }

        // This boost goes with a pass bought for the running season. One that waited doesn't bring
        // it, as Begin doesn't ask for it.
        if (visit.Player.Events.Logic<BattlePassLogic>() is { MidSeasonBoostAvailable: true } pass)
            DoubleFor(visit, info, pass.MidSeasonTokenDoublerDuration);
        info.premiumUnlocked = true;
    }

    /// <summary>Its gifts fit those who are at home when it begins, and nobody is left gifts of a pass that they have never seen.</summary>
    protected override bool IsFor(Visit visit) => visit.File.lastLevelIndex >= visit.Settings.MasterConfig.miniEventEnabledAtLevel;

    protected override void Begin(Visit visit, Kept kept, MiniEventInfo info)
    {
        // Returns before anything in Kept is touched, so waiting passes and minutes outlast a
        // season that has no steps configured.
        if (ConfigOf(visit) is not { milestoneRewards: { } steps } config)
            return;
        var wardrobe = new Wardrobe(visit);
        info.premiumProductId = config.premiumProductId ?? "";
        info.outOfMovesPremiumProductId = config.outOfMovesPremiumProductId ?? "";
        info.scoringRule = config.scoringRule;
        info.isThemed = visit.Settings.Calendar.IsEvenRound(DateTime.UnixEpoch.AddMilliseconds(info.startTime));
        info.milestoneRewards =
        [
            .. steps.Select(step => new BattlePassMilestoneRewardInfo
            {
                score = step.score,
                freeRewards = [.. (step.freeRewards ?? []).Select(wardrobe.Name)],
                premiumRewards = [.. (step.premiumRewards ?? []).Select(wardrobe.Name)],
            }),
        ];
        info.repeatRewards = new BattlePassRepeatMilestoneRewardInfo { score = config.repeatRewards?.score ?? 0, rewards = config.repeatRewards?.rewards ?? [] };
        // The flags run parallel to milestoneRewards, one for each step in both rows. Claim and
        // End use the same index for flags and rewards, so their lengths have to stay equal.
        info.milestoneFreeRewardsClaimed = new bool[steps.Length];
        info.milestonePremiumRewardsClaimed = new bool[steps.Length];
        // Steps at the front that cost nothing count as finished from the start. With scores 0, 0,
        // 20 the milestone begins at 2, and steps 0 and 1 can be claimed at once. If no step has a
        // price, FindIndex gives -1 and Max makes it 0.
        info.milestone = Math.Max(Array.FindIndex(steps, static step => step.score > 0), 0);
        info.SBP_midSeasonTokenDoublerStart = config.midSeasonTokenDoublerStart;
        info.SBP_midSeasonTokenDoublerDuration = config.midSeasonTokenDoublerDuration;
        // The same season begun anew is recognised by its start and unlocked without using up a
        // waiting pass. That is why this is asked first.
        if (kept.paidSeason == info.startTime)
        {
            info.premiumUnlocked = true;
        }
        else if (kept.waitingPasses > 0)
        {
            kept.waitingPasses--;
            info.premiumUnlocked = true;
        }

        DoubleFor(visit, info, kept.waitingMinutes);
        // Cleared once they are added, or the next season would get the same minutes again.
        kept.waitingMinutes = 0;
    }

    /// <summary>Everything that was earned and not taken, in one bundle. Minutes of a boost go on to their event's next time.</summary>
    protected override void End(Visit visit, Kept kept, MiniEventInfo info)
    {
        var owed = new List<GiftConfig.GiftBucketReward>();
        // The milestone may run past the last step, as repeated steps raise it too, so the length
        // bounds the loop as well.
        for (int i = 0; i < Math.Min(info.milestone, info.milestoneRewards.Length); i++)
        {
            if (!info.milestoneFreeRewardsClaimed[i])
                owed.AddRange(info.milestoneRewards[i].freeRewards);
            if (info.premiumUnlocked && !info.milestonePremiumRewardsClaimed[i])
                owed.AddRange(info.milestoneRewards[i].premiumRewards);
        }

        for (; info.repeatRewardsUnclaimed > 0; info.repeatRewardsUnclaimed--)
            owed.AddRange(info.repeatRewards?.rewards ?? []);
        if (info.premiumUnlocked)
            kept.paidSeason = info.startTime;
        // The start of the season makes the name differ from one season to the next, and the
        // bundle is found again by it below.
        string left = "battlepass-" + info.startTime;
        visit.Rewards.LeaveOwed(left, BundleSource.BattlePass, owed);
        if (info.isThemed)
            visit.Player.Bundles.Find(bundle => bundle.id == left)?.sourceData[nameof(info.isThemed)] = JsonSerializer.SerializeToElement(true);
    }

    private static QuestConfig.BattlePassConfig? ConfigOf(Visit visit) => visit.Settings.Events.eventConfig?.battlePassConfigs?.FirstOrDefault();

    /// <summary>Notes that it is taken, and answers what it holds.</summary>
    private static GiftConfig.GiftBucketReward[] Claim(MiniEventInfo info, int step, bool isPremium)
    {
        // An index past the last step asks for the repeated reward, which isn't tied to one step:
        // it is counted down, not flagged. It belongs to the free row, so isPremium skips it.
        if (step >= info.milestoneRewards.Length && !isPremium && info is { repeatRewardsUnclaimed: > 0, repeatRewards.rewards: { } again })
        {
            info.repeatRewardsUnclaimed--;
            return again;
        }

        bool[] claimed = isPremium ? info.milestonePremiumRewardsClaimed : info.milestoneFreeRewardsClaimed;
        // The bounds have to be checked before claimed[step] is read. A step is finished when it
        // lies below milestone: at milestone 3, steps 0 to 2 can be taken.
        if (step < 0 || step >= claimed.Length || step >= info.milestone || claimed[step] || (isPremium && !info.premiumUnlocked))
            throw new RefusedCallException($"There is nothing to take at step {step}");
        claimed[step] = true;
        return isPremium ? info.milestoneRewards[step].premiumRewards : info.milestoneRewards[step].freeRewards;
    }

    /// <summary>
    /// Adds to what is left and doesn't start over. With 10 minutes left, 30 more end 40 minutes
    /// from now; with an end already past, 30 minutes from now. Zero or less changes nothing.
    /// </summary>
    private static void DoubleFor(Visit visit, MiniEventInfo info, int minutes)
    {
        if (minutes > 0)
            info.SBP_tokenDoublerEndTime = Math.Max(info.SBP_tokenDoublerEndTime, visit.NowMs) + (minutes * MsPerMinute);
    }

    internal sealed class Kept : KeptEvent
    {
        /// <summary>
        /// Doubler minutes that came while no season ran. Begin adds them to the new one.
        /// </summary>
        public int waitingMinutes;

        /// <summary>Paid for when no season ran, or when this one had it already.</summary>
        public int waitingPasses;

        /// <summary>The start of the last season with a pass. A clock that was ahead for a moment may have ended it: it begins anew then, still paid for.</summary>
        public long paidSeason;
    }
}
