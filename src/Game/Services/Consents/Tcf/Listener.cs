using Plumora.Game.Services;

namespace Zendra.Lumet.TcfConsent.Internal;

/// <summary>Hands on what the device says of its dialogs.</summary>
internal sealed class Listener : ITcfListener
{
    public Action? DialogShowing { get; init; }
    public required Action<Status> Success { get; init; }
    public required Action<Status, ErrorCode, string> Error { get; init; }

    public static Status ToStatus(int value) => value is >= 0 and <= (int)Status.Obtained
        ? (Status)value
        : throw new ArgumentOutOfRangeException(nameof(value), "Value is not a valid Status.");

    void ITcfListener.OnDialogShowing() => DialogShowing?.Invoke();

    void ITcfListener.OnSuccess(int status) => Success(ToStatus(status));

    void ITcfListener.OnError(int status, int error, string message) => Error(ToStatus(status), (ErrorCode)error, message);
}
