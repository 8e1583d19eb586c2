using System.Text.Json;
using System.Text.Unicode;
using Microsoft.AspNetCore.Http;
using Plumora.Backend.Storage;
using Plumora.Backend.Web;
using Plumora.Game.Player;

namespace Plumora.Backend.Players;

/// <summary>Reads one kind of request and writes its answer. Without a call the game brings its player back.</summary>
internal sealed class PlayerPage(GameServer server, PlayerDesk desk, CallBook.Entry? call)
{
    /// <summary>As many operations take some hundredths of a second. Whoever has more lets others have their turn in between.</summary>
    private const int MostAtOnce = 1000;

    public async Task Answer(HttpContext visitor)
    {
        ResponseBase answer;
        int status = StatusCodes.Status200OK;
        try
        {
            using var body = new MemoryStream();
            await visitor.Request.Body.CopyToAsync(body, visitor.RequestAborted).ConfigureAwait(false);
            byte[] bytes = body.ToArray();
            if (!Utf8.IsValid(bytes))
                throw new JsonException("It is no UTF-8");
            using var document = bytes.Length > 0 ? JsonDocument.Parse(bytes) : null;
            var root = document?.RootElement ?? default;
            answer = call == null
                ? await BringBack(visitor, bytes, root).ConfigureAwait(false)
                : await Serve(visitor, call, bytes, root).ConfigureAwait(false);
        }
        catch (RefusedCallException refused)
        {
            (answer, status) = (new ResponseBase { errorMsg = refused.Message }, refused.Status);
        }
        catch (JsonException fault)
        {
            Log.Warning($"PlayerPage :: {SentText.ForLog(visitor.Request.Path)} can't be read: {SentText.ForLog(fault.Message)}");
            (answer, status) = (new ResponseBase { errorMsg = "The request can't be read" }, StatusCodes.Status400BadRequest);
        }
        catch (Exception fault) when (fault is not (OperationCanceledException or BadHttpRequestException))
        {
            Log.Error($"PlayerPage :: {SentText.ForLog(visitor.Request.Path)} failed: {fault}");
            (answer, status) = (new ResponseBase { errorMsg = "The server failed" }, StatusCodes.Status500InternalServerError);
        }

        byte[] text = JsonSerializer.SerializeToUtf8Bytes(answer, answer.GetType(), Records.Plain);
        visitor.Response.StatusCode = status;
        visitor.Response.ContentType = "application/json";
        visitor.Response.ContentLength = text.Length;
        await visitor.Response.Body.WriteAsync(text, visitor.RequestAborted).ConfigureAwait(false);
    }

    private async Task<ResponseBase> Serve(HttpContext visitor, CallBook.Entry call, byte[] body, JsonElement root)
    {
        string player = visitor.PlayerId();
        var payload = ReadOwn<RequestPlayerStatus.RequestData>(visitor, body, root);
        string wish = payload == null ? "" : Payload.Describe(
            visitor.Request.Path, visitor.Request.Query.Select(static part => KeyValuePair.Create(part.Key, part.Value.ToString())), root);
        HashSet<string> begun = [];
        while (payload?.inventoryHistory is { Count: > MostAtOnce } operations)
        {
            // What a level has brought comes right behind it, and nothing of another device may come between them.
            int count = operations.FindLastIndex(MostAtOnce, static operation => operation is Inventory.OperationLevel) is > 0 and var level ? level : MostAtOnce;
            begun.UnionWith(await Change(transaction => desk.ApplyFirst(transaction, player, payload, count)).ConfigureAwait(false));
            operations.RemoveRange(0, count);
        }

        try
        {
            return await Change(transaction => desk.Serve(transaction, player, payload, begun, call, new Call(visitor.Request, root), wish)).ConfigureAwait(false);
        }
        catch (RefusedCallException refused) when (payload != null && refused.Status != RequestBringBack.StatusIsLost)
        {
            // The call never happened; what the player had done before it did.
            await Change(transaction => desk.Serve(transaction, player, payload, begun, null, null, "")).ConfigureAwait(false);
            throw;
        }
    }

    private async Task<ResponseBase> BringBack(HttpContext visitor, byte[] body, JsonElement root)
    {
        var payload = ReadOwn<RequestBringBack.RequestData>(visitor, body, root) ?? throw new RefusedCallException("Nobody is brought back");
        string player = visitor.PlayerId();
        return await Change(transaction => desk.BringBack(transaction, player, payload)).ConfigureAwait(false);
    }

    /// <summary>A record that nobody can read, theirs or one that many share, shuts the player out once, not for good.</summary>
    private async Task<T> Change<T>(Func<Transaction, T> work)
    {
        while (true)
        {
            try
            {
                return await server.Database.ChangeAsync(work).ConfigureAwait(false);
            }
            catch (UnreadableRecordException lost)
            {
                Log.Error($"PlayerPage :: {lost.Message} and is dropped: {lost.InnerException?.Message}");
                await server.Database.ChangeAsync(transaction => Players.Lose(transaction, lost, server.Settings.IsHome)).ConfigureAwait(false);
            }
        }
    }

    private static T? ReadOwn<T>(HttpContext visitor, byte[] body, JsonElement root) where T : RequestPlayerStatus.RequestData
    {
        var payload = Payload.Read<T>(body, root);
        return payload == null || payload.userId == visitor.PlayerId() ? payload : throw new RefusedCallException("The payload belongs to another player");
    }
}
