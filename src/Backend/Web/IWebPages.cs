using Microsoft.AspNetCore.Routing;

namespace Plumora.Backend.Web;

/// <summary>
/// Answers some addresses. It is found by itself. Whoever asks needs a valid access token, unless an address is marked with
/// AllowAnonymous.
/// </summary>
public interface IWebPages
{
    void Open(IEndpointRouteBuilder routes, GameServer server);
}
