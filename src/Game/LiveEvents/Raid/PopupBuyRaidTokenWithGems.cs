/*
 * Sells the raid tokens that a purchase lacks for gems, then lets that purchase go on. Open works
 * out the price and keeps the caller's callback before the popup shows, and OnBought runs the
 * callback.
 */
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

/// <summary>The tokens that a purchase lacks, for gems. Then the purchase goes on.</summary>
public sealed class PopupBuyRaidTokenWithGems : PopupBuyTokens
{
    private Action? m_goOn;

    public static PopupTemplate Template { get; } = MakeTemplate<PopupBuyRaidTokenWithGems>("pieces/token_raid", "TID_RAID_TOKENS_SHORT");

    protected override bool IsEventRunning => MiniEventManager.Instance is { IsRaidRunning: true };

    protected override Sale Terms { get; } = new("raid_shop", "raid_token", ["raid_token"], "raid_token_purchase");

    public void Open(int missing, Action? goOn)
    {
        if (RaidLogic.Running is not { } logic)
            return;
        // The price is rounded up: 7 missing at 3 a gem cost (7 + 2) / 3 = 3 gems. A rate below 1
        // counts as 1, which also keeps the division from failing on zero.
        int perGem = Math.Max(logic.RaidTokenPerGem, 1);
        (TokenCount, GemCount, m_goOn) = (missing, (missing + perGem - 1) / perGem, goOn);
        Open();
    }

    public override void DebugOpen()
    {
        MadeUpRaid.Schedule();
        Open(7, null);
    }

    protected override Inventory.OperationBase Add(int tokens) => new Inventory.OperationUpdateRaidToken(tokens);

    protected override void OnBought() => m_goOn?.Invoke();
}
