using Plumora.Backend.Events;
using Plumora.Backend.Players;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Collect;

/// <summary>Builds the castle: sand comes with won levels, and each chest on the way waits as a bundle of its own.</summary>
internal sealed class CollectHost : EventHost<CollectHost.Kept>
{
    /// <summary>Far more than a level holds. Each chest is a bundle, and whoever names a fabulous number would have millions of them made.</summary>
    private const int MostSand = 1000;

    public override bool CountsAlone => true;

    protected override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.Collect;

    public override void Follow(Visit visit, Inventory.OperationBase operation)
    {
        if (Find(visit) is not { } info || operation is not Inventory.OperationLevel { isComplete: true, collectEventTokens: > 0 } level)
            return;
        info.tokens += Math.Min(level.collectEventTokens, MostSand);
        while (info.tokens >= info.progressEnd && info.progressEnd > info.progressStart)
            Finish(visit, info);
    }

    protected override void Begin(Visit visit, Kept kept, MiniEventInfo info)
    {
        if (visit.Settings.Events.eventConfig?.collectConfigs is not [var config, ..])
            return;
        var tiers = config.tiers ?? [];
        info.tokenWeight = config.tokenWeight;
        info.tokenValue = config.tokenValue;
        info.baseTierAmount = tiers.Length;
        info.baseTierRewards = [.. tiers.Select(Tell)];
        info.baseChestTypes = [.. tiers.Select(static tier => tier.chest)];
        info.bonusTierRewards = config.bonusTier is { } bonus ? Tell(bonus) : null;
        info.bonusChestType = config.bonusTier?.chest ?? default;
        info.progressEnd = LengthOf(visit, 0);
    }

    private static void Finish(Visit visit, MiniEventInfo info)
    {
        bool isBonus = info.baseTier >= info.baseTierAmount;
        int number = info.baseTier + info.bonusTier;
        var rewards = isBonus ? info.bonusTierRewards : info.baseTierRewards[info.baseTier];
        visit.Leave(new ItemBundle { id = $"collect-{info.startTime}-{number}", source = BundleSource.CollectEvent, items = [.. (rewards?.rewards ?? []).Select(visit.Rewards.Draw)] });
        if (isBonus)
            info.bonusTier++;
        else
            info.baseTier++;
        info.progressStart = info.progressEnd;
        info.progressEnd += LengthOf(visit, number + 1);
    }

    private static int LengthOf(Visit visit, int tier) =>
        visit.Settings.Events.eventConfig?.collectConfigs is [var config, ..] ? (config.tiers?.ElementAtOrDefault(tier) ?? config.bonusTier)?.tokens ?? 0 : 0;

    private static RewardTierResponse Tell(QuestConfig.RewardTier tier) => new() { chest = tier.chest, rewards = [.. tier.rewards ?? []] };

    internal sealed class Kept : KeptEvent;
}
