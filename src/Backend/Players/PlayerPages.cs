using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Plumora.Backend.Web;
using Plumora.Game.Player;

namespace Plumora.Backend.Players;

/// <summary>Everything that the game asks its server about a player. What can be asked, the hosts say.</summary>
internal sealed class PlayerPages : IWebPages
{
    private const string Versions = "/api/v{version:int}";

    public void Open(IEndpointRouteBuilder routes, GameServer server)
    {
        var desk = new PlayerDesk(server.Settings);
        // The game sends a request without a body as GET, whatever it is.
        foreach (var call in desk.Calls)
            routes.MapMethods(Versions + call.Path, [HttpMethods.Get, HttpMethods.Post], new PlayerPage(server, desk, call).Answer);
        routes.MapPost(Versions + RequestBringBack.Path, new PlayerPage(server, desk, null).Answer);
    }
}
