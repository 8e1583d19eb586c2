/*
 * Opens one web route through which games in other processes reach the account desk. The end of
 * the path names the type of the call, the body is read as that type, and the access token comes
 * in a header. The desk's reply goes back as JSON, with a status code drawn from its refusal.
 */
using System.Text.Json;
using Lumet;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;
using Plumora.Backend.Web;

namespace Plumora.Backend.Accounts;

/// <summary>The accounts for games in other processes. The desk checks who asks.</summary>
public sealed class AccountPages : IWebPages
{
    /// <summary>Whoever asks may be anybody: a call with something missing is none.</summary>
    private static readonly JsonSerializerOptions s_strict = new(WebAccountServer.Form)
    {
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
    };

    /// <summary>
    /// Found by reflection, so a new call needs no entry here. Its type has to derive from Call
    /// directly, and two types of the same name would make ToDictionary throw.
    /// </summary>
    private static readonly Dictionary<string, Type> s_calls = typeof(Call<>).Assembly.GetTypes()
        .Where(static type => type.BaseType is { IsGenericType: true } kind && kind.GetGenericTypeDefinition() == typeof(Call<>))
        .ToDictionary(static type => type.Name);

    public void Open(IEndpointRouteBuilder routes, GameServer server) =>
        routes.MapPost(WebAccountServer.Path + "{name}", (string name, HttpContext visit) => Answer(name, visit, server)).AllowAnonymous();

    private static async Task<IResult> Answer(string name, HttpContext visit, GameServer server)
    {
        object? call = null;
        try
        {
            if (s_calls.TryGetValue(name, out var type))
                call = await JsonSerializer.DeserializeAsync(visit.Request.Body, type, s_strict, visit.RequestAborted).ConfigureAwait(false);
        }
        catch (JsonException)
        {
            // Answered as an unknown call: who asks such things has no token either.
        }

        // The call is null for an unknown name, for a body that doesn't fit and for one that holds
        // just null. The name then goes in its place, a string that no case of the desk matches:
        // 401 without a good token, 400 with one.
        var reply = await server.Desk.Answer(call ?? name, visit.Request.Headers[WebAccountServer.TokenHeader].ToString(), isInside: false).ConfigureAwait(false);
        return Results.Json(reply, WebAccountServer.Form, statusCode: reply.Refusal switch
        {
            Refusal.None => StatusCodes.Status200OK,
            Refusal.BadToken or Refusal.Forbidden => StatusCodes.Status401Unauthorized,
            _ => StatusCodes.Status400BadRequest,
        });
    }
}
