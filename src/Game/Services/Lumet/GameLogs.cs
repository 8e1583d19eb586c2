using Plumora.Engine;

namespace Lumet;

/// <summary>Logs that players send along with a question to support. They stay on this device, the newest few of them.</summary>
public sealed class GameLogs(Session session) : LumetService(session)
{
    private const int MaxLogs = 10;

    public enum ErrorCode
    {
        NetworkError = 0,
        OtherError = 1,
    }

    /// <summary>Answers the number of the log.</summary>
    public void Post(string description, IReadOnlyList<Item> items, Action<long> onSuccess, Action<ErrorCode, string> onError)
    {
        ThrowIfDisposed();
        ArgumentNullException.ThrowIfNull(items);
        ArgumentNullException.ThrowIfNull(onSuccess);
        ArgumentNullException.ThrowIfNull(onError);
        Start(() => Task.FromResult(Keep(description, items)), onSuccess, (_, message) => onError(ErrorCode.OtherError, message));
    }

    private static Reply<long> Keep(string description, IReadOnlyList<Item> items)
    {
        var files = World.Current.Data;
        string folder = ServicesFile.PathOf("logs");
        long id = World.Current.Time.Provider.GetUtcNow().ToUnixTimeMilliseconds();
        while (files.FolderExists($"{folder}/{id}"))
            id++;
        files.Replace($"{folder}/{id}/description.txt", System.Text.Encoding.UTF8.GetBytes(description));
        foreach (var item in items.Where(static item => Assets.IsSafeName(item.FileName)))
            files.Replace($"{folder}/{id}/{item.FileName}", item.Content);
        foreach (string old in files.Folders(folder).Order(StringComparer.Ordinal).SkipLast(MaxLogs))
            files.DeleteFolder(old);
        return new Reply<long>(id);
    }

    public sealed record Item(string Description, string FileName, string ContentType, byte[] Content);
}
