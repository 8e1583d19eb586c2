using System.Text.Json;
using Plumora.Backend.Storage;
using Plumora.Backend.Web;
using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Players;

/// <summary>
/// Serves one request of a player: what their game has done since the last time, then what it asks for, then all that is known of
/// them. Everything happens in one transaction, in whatever order requests arrive and however often; only where thousands of operations
/// come at once, the first of them have transactions of their own.
/// </summary>
internal sealed class PlayerDesk(ServerSettings settings)
{
    private readonly FeatureHost[] m_hosts = settings.Hosts;

    public IEnumerable<CallBook.Entry> Calls
    {
        get
        {
            var book = new CallBook();
            foreach (var host in m_hosts)
                host.AddCalls(book);
            return book.Entries.Where(call => !call.OnlyWithCheats || settings.HasCheats);
        }
    }

    /// <summary>
    /// Applies the first of many operations, before the request is served with the others. Answers their ids. What ends with the visit waits until
    /// all of them have counted.
    /// </summary>
    public HashSet<string> ApplyFirst(Transaction transaction, string playerId, RequestPlayerStatus.RequestData data, int count)
    {
        var visit = Begin(transaction, playerId, data.statusNumber);
        var known = Apply(visit, data, data.inventoryHistory.Take(count));
        // They belong to the status that is still to come.
        visit.File.statusNumber--;
        Players.Store(visit);
        return known;
    }

    /// <summary>Without a call only the operations are applied.</summary>
    /// <param name="begun">The operations that were applied before.</param>
    public ResponseBase Serve(
        Transaction transaction, string playerId, RequestPlayerStatus.RequestData? data, HashSet<string> begun, CallBook.Entry? call, Call? asked, string wish)
    {
        var visit = Begin(transaction, playerId, data?.statusNumber ?? 0);
        HashSet<string> known = [.. begun];
        if (data != null)
            known.UnionWith(Apply(visit, data, data.inventoryHistory));

        // Whoever only looks at something hasn't told yet what was done before an end.
        foreach (var host in data == null ? [] : m_hosts)
            host.Close(visit);
        visit.Refresh();
        var answer = call == null ? new ResponseBase() : Grant(visit, data, call, asked!, wish);
        return End(visit, answer, known, data);
    }

    /// <summary>
    /// The game has a newer status than is stored here, so what it owns counts. Operations that it has applied already, and may still
    /// send, change nothing of that.
    /// </summary>
    public PlayerStatusResponse BringBack(Transaction transaction, string playerId, RequestBringBack.RequestData data)
    {
        if (!settings.IsHome)
            throw new RefusedCallException("Players are brought back at home only");
        var (file, items) = Players.Find(transaction, playerId) ?? (new PlayerFile(), []);
        bool isBehind = file.statusNumber < data.statusNumber;
        if (isBehind)
        {
            file.statusNumber = data.statusNumber;
            items = [.. data.known.Inventory];
            // An older file may still have what was claimed since.
            file.bundles = data.knowsBundles ? data.known.itemBundles : [.. file.bundles.Concat(data.known.itemBundles).DistinctBy(static bundle => bundle.id)];
            file.purchasedShopProducts = [.. file.purchasedShopProducts.Union(data.known.purchasedShopProducts)];
            (file.nameSeed, file.imageSeed, file.playerVersion) = (data.known.nameSeed, data.known.imageSeed, data.known.playerVersion);
        }

        var visit = Open(transaction, playerId, file, items);
        file.statusNumber++;
        bool isNews = new ProgressReport(visit, data).TakeOver();
        visit.Refresh();
        if (!isBehind)
            return End(visit, new PlayerStatusResponse(), new OperationLog(visit).Apply(data.inventoryHistory, isNews), data);
        foreach (var host in m_hosts)
            host.BringBack(visit, data.known);
        visit.Refresh();
        return End(visit, new PlayerStatusResponse(), new OperationLog(visit).CatchUp(data), data);
    }

    private static HashSet<string> Apply(Visit visit, RequestPlayerStatus.RequestData data, IEnumerable<Inventory.OperationBase> operations)
    {
        // Only what brings a status counts: a number that grew unseen could catch up with a game that knows more than is stored here.
        visit.File.statusNumber++;
        bool isNews = new ProgressReport(visit, data).TakeOver();
        visit.Refresh();
        return new OperationLog(visit).Apply(operations, isNews);
    }

    private Visit Begin(Transaction transaction, string playerId, long namedStatus)
    {
        var (file, items) = Players.Find(transaction, playerId) ?? (new PlayerFile(), []);
        if (file.statusNumber < namedStatus)
        {
            // The game knows more than is stored here. The status that it would get takes away all it has.
            if (settings.IsHome)
                throw new RefusedCallException("The server has lost this player's newest status", RequestBringBack.StatusIsLost);
            // Elsewhere no game is believed. Once an old copy of the server's file was put back, players go on with what lies in that.
            Log.Warning($"PlayerDesk :: {playerId} has a newer status than the server's file, and goes on with what lies there");
            file.statusNumber = namedStatus;
        }

        return Open(transaction, playerId, file, items);
    }

    private Visit Open(Transaction transaction, string playerId, PlayerFile file, List<InventoryItemBase> items)
    {
        var visit = new Visit(playerId, file, items, transaction, settings, m_hosts);
        visit.Player.EnsureStartItems();
        return visit;
    }

    private static T End<T>(Visit visit, T answer, HashSet<string> known, RequestPlayerStatus.RequestData? data) where T : ResponseBase
    {
        if (answer is PlayerStatusResponse status)
            new StatusWriter(visit, data, known).Fill(status);
        Players.Store(visit);
        return answer;
    }

    /// <summary>
    /// A payload that names an older status than the one with which the same call was granted can't know of that: it is the same wish,
    /// whose answer was lost or is still on its way.
    /// </summary>
    private static ResponseBase Grant(Visit visit, RequestPlayerStatus.RequestData? data, CallBook.Entry call, Call asked, string wish)
    {
        if (data == null || !call.IsWish)
            return call.Answer(visit, asked);
        string key = Payload.Sign(wish);
        // Older versions kept the wish itself.
        string? granted = visit.Transaction.Get<string>(
            "SELECT answer FROM wishes WHERE player = $1 AND call IN ($2, $3) AND status > $4 ORDER BY status DESC", visit.PlayerId, key, wish, data.statusNumber);
        if (granted != null)
            return (ResponseBase)JsonSerializer.Deserialize(granted, call.ResponseType, Records.Plain)!;
        var answer = call.Answer(visit, asked);
        // A refusal in words has granted nothing.
        if (answer.errorMsg.Length == 0)
        {
            visit.Transaction.Run(
                "INSERT INTO wishes (player, call, status, answer) VALUES ($1, $2, $3, $4) "
                + "ON CONFLICT (player, call) DO UPDATE SET status = excluded.status, answer = excluded.answer",
                visit.PlayerId, key, visit.File.statusNumber, JsonSerializer.Serialize(answer, call.ResponseType, Records.Plain));
        }

        return answer;
    }
}
