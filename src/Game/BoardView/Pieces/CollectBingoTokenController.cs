using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.BoardView;

public sealed class CollectBingoTokenController : CollectTokenController
{
    private const float ShownFor = 2;

    public override void ShowTokenCollectedAnim()
    {
        if (!ShowCollected(1, ShownFor))
            return;
        AudioWrapper.Instance.PostEvent("extramoves_collect");
        GameManager.Instance?.AddBingoTokenAmount(1);
    }
}
