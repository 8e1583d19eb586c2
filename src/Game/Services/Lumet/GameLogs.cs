using Plumora.Engine;

namespace Lumet;

/// <summary>Logs that players send along with a question to support. They stay on this device, the newest few of them.</summary>
public sealed class GameLogs(Session session) : LumetService(session)
{
    private const int MaxLogs = 10;

    private static string Folder => ServicesFile.PathOf("logs");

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
        var (files, folder, id) = (World.Current.Data, Folder, World.Current.Time.Provider.GetUtcNow().ToUnixTimeMilliseconds());
        Start(() => files.IsSlow ? Task.Run(Store) : Task.FromResult(Store()), onSuccess, (_, message) => onError(ErrorCode.OtherError, message));

        Reply<long> Store() => Keep(files, folder, id, description, items);
    }

    /// <summary>Where a log lies, or all of them for 0.</summary>
    public static string FolderOf(long id) => id > 0 ? $"{Folder}/{id}" : Folder;

    /// <summary>Opens that folder, if there is one.</summary>
    public static void Show(long id = 0, Action? onNoWindow = null) => FolderWindow.Open(FolderOf(id), onNoWindow);

    public static void ForgetAll() => ServicesFile.Discard(Folder);

    private static Reply<long> Keep(IDataFiles files, string folder, long id, string description, IReadOnlyList<Item> items)
    {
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
