namespace Zendra.Lumet.TcfConsent;

public readonly record struct Result(bool IsSuccess, ErrorCode ErrorCode = ErrorCode.None, string? ErrorMessage = null)
{
    public static implicit operator bool(Result result) => result.IsSuccess;
}

public enum ErrorCode
{
    None = 0,
    AlreadyDisposed = 1,
    NotInitialized = 2,
    DialogNotAvailable = 3,
    DialogNotRequired = 4,
    DialogAlreadyShowing = 5,
    Native = int.MaxValue,
}

public enum Status
{
    Unknown = 0,
    NotRequired = 1,
    Required = 2,
    Obtained = 3,
}
