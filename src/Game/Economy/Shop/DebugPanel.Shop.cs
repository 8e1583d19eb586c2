using Plumora.Game.Player;

namespace Plumora.Game.Debug;

public sealed partial class DebugPanel
{
    /// <summary>What follows a payment fails, whatever the server says.</summary>
    public bool FailServerRequestOnPurchase { get; set; }

    /// <summary>The server's answer, or a failure if a tester wants one.</summary>
    public static GameRequestError FailPurchase(GameRequestError error)
    {
        if (GetPanel() is not { FailServerRequestOnPurchase: true })
            return error;
        GameClient.Instance?.DebugSetLastPlayerStatusError(GameRequestError.HttpError);
        return error == GameRequestError.NoError ? GameRequestError.HttpError : error;
    }
}
