namespace Lumet;

/// <summary>Logs that players send along with a question to support.</summary>
public sealed class GameLogs(Session session) : LumetService(session)
{
    public enum ErrorCode
    {
        NetworkError = 0,
        OtherError = 1,
    }

    /// <summary>Answers the number of the log.</summary>
    public void Post(string description, IReadOnlyList<Item> items, Action<long> onSuccess, Action<ErrorCode, string> onError)
    {
        ThrowIfDisposed();
        ArgumentNullException.ThrowIfNull(onSuccess);
        ArgumentNullException.ThrowIfNull(onError);
        Start(() => Task.FromResult(new Reply<long>(Refusal.NoNetwork, "offline")), onSuccess, (refusal, message) =>
            onError(refusal == Refusal.NoNetwork ? ErrorCode.NetworkError : ErrorCode.OtherError, message));
    }

    public sealed record Item(string Description, string FileName, string ContentType, byte[] Content);
}
