/*
 * Pops up the raid token and adds it to the raid's count when ShowCollected says it was shown;
 * with no raid it can still pop up, without a number, and adds 0.
 */
using Plumora.Game.App;
using Plumora.Game.LiveEvents;

namespace Plumora.Game.BoardView;

public sealed class CollectRaidTokenController : CollectTokenController
{
    private const float ShownFor = 0.6f;

    /// <summary>Without a raid it is worth nothing.</summary>
    public override void ShowTokenCollectedAnim()
    {
        int value = MiniEventManager.Instance?.RaidLogic != null ? 1 : 0;
        if (ShowCollected(value, ShownFor))
            GameManager.Instance?.AddRaidTokenAmount(value);
    }
}
