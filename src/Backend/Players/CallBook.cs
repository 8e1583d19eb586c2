using System.Text.Json;
using Microsoft.AspNetCore.Http;
using Plumora.Game.Player;

namespace Plumora.Backend.Players;

/// <summary>What was asked: the values of the address and the members that only this call has.</summary>
public sealed class Call(HttpRequest request, JsonElement body)
{
    public string Text(string name) => request.RouteValues.TryGetValue(name, out object? part) ? part!.ToString()! : request.Query[name].ToString();

    public int Number(string name) => int.TryParse(Text(name), out int number) ? number : throw new RefusedCallException($"\"{name}\" is no number");

    public bool Flag(string name) => bool.TryParse(Text(name), out bool flag) && flag;

    /// <summary>Stands in the address without a value.</summary>
    public bool Has(string name) => request.Query.ContainsKey(name);

    /// <summary>The body, as the record that the game sent.</summary>
    public T Body<T>() => (body.ValueKind == JsonValueKind.Undefined ? default : body.Deserialize<T>(Records.Plain)) ?? throw new RefusedCallException("The request has no body");
}

/// <summary>The calls that the hosts answer, by their path behind the version: "/league/{id}/claim".</summary>
public sealed class CallBook
{
    internal List<Entry> Entries { get; } = [];

    /// <summary>
    /// What the player has done comes with most calls and is applied before. Where the answer is a status, all of it is filled in
    /// afterwards. The same wish is granted once, however often it arrives.
    /// </summary>
    public void Add<TResponse>(string path, Func<Visit, Call, TResponse> answer, bool onlyWithCheats = false) where TResponse : ResponseBase =>
        Entries.Add(new Entry(path, typeof(TResponse), answer, IsWish: true, onlyWithCheats));

    /// <summary>
    /// For what may be wished again soon, and knows by itself when it is too soon: the answer brings no status, so the game would name the
    /// same one as before.
    /// </summary>
    public void AddRepeatable(string path, Action<Visit, Call> act, bool onlyWithCheats = false) => Entries.Add(new Entry(path, typeof(ResponseBase), (visit, call) =>
    {
        act(visit, call);
        return new ResponseBase();
    }, IsWish: false, onlyWithCheats));

    /// <summary>Wishes for nothing but the status. What happens first must be worth doing each time.</summary>
    internal void AddExchange(string path, Action<Visit>? first = null) => Entries.Add(new Entry(path, typeof(srv.PlayerStatusResponse), (visit, _) =>
    {
        first?.Invoke(visit);
        return new srv.PlayerStatusResponse();
    }, IsWish: false, OnlyWithCheats: false));

    internal sealed record Entry(string Path, Type ResponseType, Func<Visit, Call, ResponseBase> Answer, bool IsWish, bool OnlyWithCheats);
}
