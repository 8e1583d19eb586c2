namespace Plumora.Game.BoardView;

public sealed class CollectColorPartyTokenController : CollectTokenController
{
}
