namespace Lumet;

/// <summary>Remote files. These answer as without a network.</summary>
public class Assets
{
    public enum ErrorCode
    {
        ErrorAssetNotFound = -1,
        ErrorOther = -100,
    }

    public delegate void FailureHandler(IReadOnlyList<string> loaded, IReadOnlyList<string> missing, ErrorCode status, string message);

    /// <summary>Hands over the local path of each file, or the reason why there is none.</summary>
    public virtual void Load(IReadOnlyList<string> names, Action<IReadOnlyDictionary<string, string>> onSuccess, FailureHandler onError) =>
        onError([], names, ErrorCode.ErrorOther, "offline");
}
