using srv;

namespace Plumora.Game.Player;

public sealed partial class GameClient
{
    public void SocialBingoClaimMilestone(int milestoneIndex, bool isPersonalMilestone, Action<GameRequestError, SB_MilestoneClaimResponse?> handler) => EnqueueWhenLoggedIn(() => new SB_RequestClaimMilestone(milestoneIndex, isPersonalMilestone), handler);

    public void SocialBingoClaimGift(int milestoneIndex, Action<GameRequestError, SB_TeamLogClaimGiftResponse?> handler) => EnqueueWhenLoggedIn(() => new SB_TeamLog_RequestClaimGift(milestoneIndex), handler);

    public void SocialBingoTeamLogLike(int logIndex, Action<GameRequestError, ResponseBase?> handler) => SendNow(new SB_TeamLog_RequestLike(logIndex), handler);

    public void SocialBingoTeamLogSenGift(int dataIndex, Action<GameRequestError, ResponseBase?> handler) => SendNow(new SB_TeamLog_RequestSendGift(dataIndex), handler);

    public void GetSocialBingo(string socialBingoID, Action<GameRequestError, SocialBingoStatusResponse?> handler) => SendNow(new RequestGetSocialBingoStatus(socialBingoID), handler);
}

internal sealed class SB_RequestClaimMilestone(int index, bool isPersonal) : ClaimRequest<SB_MilestoneClaimResponse>($"/event/bingo/claim{(isPersonal ? "Personal" : "Team")}Milestone?index={index}", "SocialBingoMilestoneClaim");

internal sealed class SB_TeamLog_RequestClaimGift(int index) : ClaimRequest<SB_TeamLogClaimGiftResponse>($"/event/bingo/claimgift?index={index}", "SocialBingoClaimGift");

internal sealed class SB_TeamLog_RequestLike(int index) : PayloadRequest<ResponseBase>($"/event/bingo/likelog?index={index}", "SocialBingoLikeLog");

internal sealed class SB_TeamLog_RequestSendGift(int index) : PayloadRequest<ResponseBase>($"/event/bingo/sendgift?index={index}", "SocialBingoSendGift");

internal sealed class RequestGetSocialBingoStatus(string id) : PlainRequest<SocialBingoStatusResponse>("/event/bingo/getsocialbingostatus?socialBingoID=" + Uri.EscapeDataString(id));
