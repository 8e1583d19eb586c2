using srv;

namespace Plumora.Game.Player;

public sealed partial class GameClient
{
    public void JoinColorParty(Action<GameRequestError, PlayerStatusResponse?> handler) => SendNow(new RequestJoinColorParty(), WithStatus(handler));

    public void GetColorPartyStatus(string competitionID, Action<GameRequestError, ColorPartyInfo?> handler) => SendNow(new RequestGetColorPartyStatus(competitionID), handler);
}

internal sealed class RequestJoinColorParty() : PayloadRequest<PlayerStatusResponse>("/event/colorparty/join", "JoinColorParty");

internal sealed class RequestGetColorPartyStatus(string id) : PlainRequest<ColorPartyInfo>("/event/colorparty/getstatus?competitionID=" + Uri.EscapeDataString(id));
