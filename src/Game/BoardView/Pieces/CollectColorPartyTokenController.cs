using Plumora.Game.App;
using Plumora.Game.Competitions;

namespace Plumora.Game.BoardView;

/// <summary>A bird that hatches in a level is worth something at the colour party.</summary>
public sealed class CollectColorPartyTokenController : CollectTokenController
{
    private const float ShownFor = 0.6f;

    public override void ShowTokenCollectedAnim()
    {
        if (ColorPartyFeature.Joined is { } logic && ShowCollected(logic.PointPerBird, ShownFor))
            GameManager.Instance?.AddColorPartyTokenAmount(logic.PointPerBird);
    }
}
