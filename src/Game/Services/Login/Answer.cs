using Plumora.Engine;

namespace Plumora.Game.Services;

/// <summary>A routine waits for it; the first answer counts.</summary>
public sealed class Answer<TError> : IWait
{
    public bool IsSuccess { get; private set; }

    public TError? Error { get; private set; }

    public bool KeepWaiting { get; private set; } = true;

    public void Succeed()
    {
        if (!KeepWaiting)
            return;
        IsSuccess = true;
        KeepWaiting = false;
    }

    public void Fail(TError error)
    {
        if (!KeepWaiting)
            return;
        Error = error;
        KeepWaiting = false;
    }
}
