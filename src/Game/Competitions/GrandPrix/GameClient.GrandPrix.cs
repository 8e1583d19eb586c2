using srv;

namespace Plumora.Game.Player;

public sealed partial class GameClient
{
    public void JoinGrandPrix(Action<GameRequestError, PlayerStatusResponse?> handler) => SendNow(new RequestJoinGrandPrix(), WithStatus(handler));

    public void GetGrandPrixStatus(string grandPrixID, int scheduleIndex, Action<GameRequestError, GrandPrixInfo?> handler) => SendNow(new RequestGetGrandPrixStatus(grandPrixID, scheduleIndex), handler);
}

internal sealed class RequestJoinGrandPrix() : PayloadRequest<PlayerStatusResponse>("/event/micromission/grandprix/join", "JoinGrandPrix");

internal sealed class RequestGetGrandPrixStatus(string id, int scheduleIndex) : PlainRequest<GrandPrixInfo>($"/event/micromission/grandprix/getstatus?eventId={Uri.EscapeDataString(id)}&scheduleIndex={scheduleIndex}");
