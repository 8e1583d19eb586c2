using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.Economy;

/// <summary>
/// A screen's way to its rewards: asks the server once, lets no second tap through until what came has been shown, and gives back
/// touches and counters however that ends.
/// </summary>
public sealed class RewardClaim(Component screen)
{
    /// <summary>From the tap until the last reward has flown home.</summary>
    public bool IsRunning { get; private set; }

    /// <param name="ask">Sends the request, whose answer goes to the handler that it is given.</param>
    /// <param name="reveal">Shows what the answer brought.</param>
    /// <param name="refused">The answer was an error, or there is none; without this the player is told so.</param>
    /// <returns>Whether it has begun.</returns>
    public bool Start<T>(Action<Action<GameRequestError, T?>> ask, Func<T, IEnumerator> reveal, Action? refused = null) where T : ResponseBase
    {
        if (IsRunning || !Connection.Check())
            return false;
        IsRunning = true;
        screen.StartRoutine(Run(ask, reveal, refused));
        return true;
    }

    private IEnumerator Run<T>(Action<Action<GameRequestError, T?>> ask, Func<T, IEnumerator> reveal, Action? refused) where T : ResponseBase
    {
        var popups = PopupManager.Instance!;
        using var touches = new InputHold();
        using var counters = popups.StatusBar.HoldCounters();
        bool isWaiting = true;
        try
        {
            var answer = new ServerAnswer<T>(ask);
            yield return answer;
            isWaiting = false;
            if (answer.Response is { errorMsg: "" or null } response)
            {
                // The presenter waits for a tap on its button, and keeps all others away.
                touches.Dispose();
                yield return reveal(response);
                yield break;
            }
        }
        finally
        {
            IsRunning = false;
            // The screen is gone, and nobody else would put away what stands ready.
            if (isWaiting && popups.IsAlive)
                popups.ChestUnboxer.Cleanup();
        }

        if (refused != null)
            refused();
        else
            popups.GetPopup<PopupGenericError>()?.Open("TID_NETWORK_ERROR_DESCRIPTION", "TID_TITLE_NETWORK_ERROR", showCustomerId: true);
    }
}
