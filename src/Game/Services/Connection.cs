using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Services;

/// <summary>For everything that can't be done without the game's server.</summary>
public static class Connection
{
    /// <summary>Answers whether there is one, and says so to the player when there is none.</summary>
    public static bool Check()
    {
        if (!Hatch.IsOnline)
            TellMissing();
        return Hatch.IsOnline;
    }

    /// <summary>A spinner turns until the answer is there, and touches wait, so that nobody asks twice.</summary>
    /// <param name="failed">There was none. The player is told so as well.</param>
    public static void Ask<T>(Action<Action<GameRequestError, T?>> ask, Action<T> answered, Action<GameRequestError>? failed = null) where T : class
    {
        var wait = PopupManager.Instance!.GetPopup<PopupWait>();
        wait?.ShowOverlayWaitAPI();
        var touches = new InputHold();
        ask((error, answer) =>
        {
            touches.Dispose();
            if (error == GameRequestError.NoError && answer != null)
            {
                answered(answer);
            }
            else
            {
                failed?.Invoke(error);
                TellMissing();
            }

            wait?.Close();
        });
    }

    public static void TellMissing()
    {
        if (Hatch.Services is not { IsBeginningAnew: true })
            PopupManager.Instance!.GetPopup<PopupGenericError>()?.Open("TID_YOU_NEED_INTERNET_TO_DIG", "TID_TITLE_NETWORK_ERROR");
    }
}
