namespace Plumora.Backend.Storage;

/// <summary>A record is there, and nobody can make anything of it.</summary>
public sealed class UnreadableRecordException(string recordClass, string key, string text, Exception? fault) : Exception($"{recordClass} of \"{key}\" can't be read", fault)
{
    public string Key { get; } = key;

    /// <summary>Its next reader gets a new one. Somebody else may have had one in its place by now, and that stays.</summary>
    public void Drop(Transaction transaction)
    {
        // Read once more to compare them: what a broken letter was read as isn't what stands there.
        if (transaction.Get<string>("SELECT value FROM records WHERE class = $1 AND key = $2", recordClass, Key) == text)
            transaction.Run("DELETE FROM records WHERE class = $1 AND key = $2", recordClass, Key);
    }
}
