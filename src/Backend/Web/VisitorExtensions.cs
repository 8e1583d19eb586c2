using Microsoft.AspNetCore.Http;

namespace Plumora.Backend.Web;

public static class VisitorExtensions
{
    /// <summary>The player whose access token came with the request.</summary>
    public static string PlayerId(this HttpContext visit) => (string)visit.Items[typeof(GameServer)]!;
}
