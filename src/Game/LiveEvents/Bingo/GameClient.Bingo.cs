/*
 * Sends the bingo requests: open a cell, claim a chest, get a new card. Each wraps its handler in
 * WithStatus before SendNow; the request classes below fix path, name and answer type.
 */
using srv;

namespace Plumora.Game.Player;

public sealed partial class GameClient
{
    public void OpenBingoSlot(Action<GameRequestError, BingoOpenSlotResponse?> handler) => SendNow(new RequestOpenBingoSlot(), WithStatus(handler));

    public void ClaimBingoPattern(Action<GameRequestError, GachaTokenConsumeResponse?> handler, QuestConfig.BingoPattern pattern) => SendNow(new RequestClaimBingoPattern(pattern), WithStatus(handler));

    public void BingoReset(Action<GameRequestError, PlayerStatusResponse?> handler) => SendNow(new RequestBingoReset(), WithStatus(handler));
}

internal sealed class RequestOpenBingoSlot() : PayloadRequest<BingoOpenSlotResponse>("/event/bingo/open", "OpenBingoSlot");

/// <summary>
/// The pattern goes out as its enum name, as in pattern=Box2, so renaming a member changes the
/// request.
/// </summary>
internal sealed class RequestClaimBingoPattern(QuestConfig.BingoPattern pattern) : ClaimRequest<GachaTokenConsumeResponse>($"/event/bingo/claim?pattern={pattern}", "ClaimBingoPattern");

internal sealed class RequestBingoReset() : PayloadRequest<PlayerStatusResponse>("/event/bingo/reset", "BingoReset");
