using srv;

namespace Plumora.Game.Player;

public sealed partial class GameClient
{
    public void BattlePassClaimMilestone(int milestoneIndex, bool isPremium, Action<GameRequestError, BattlePassMilestoneClaimResponse?> handler) => EnqueueWhenLoggedIn(() => new RequestBattlePassClaimMilestone(milestoneIndex, isPremium), handler);

    public void BattlePassClaimFreeTokenDoubler(Action<GameRequestError, PlayerStatusResponse?> handler) => SendNow(new RequestClaimFreeBPTokenDoubler(), WithStatus(handler));
}

internal sealed class RequestBattlePassClaimMilestone(int index, bool isPremium) : ClaimRequest<BattlePassMilestoneClaimResponse>($"/event/battlepass/claim?milestoneIndex={index}&isPremium={isPremium}", "BattlePassClaimMilestone");

internal sealed class RequestClaimFreeBPTokenDoubler() : PayloadRequest<PlayerStatusResponse>("/event/battlepass/claimfreetokendoubler", "ClaimFreeBPTokenDoubler");
