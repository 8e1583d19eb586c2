namespace Plumora.Game.BoardView;

public sealed class CollectRaidTokenController : CollectTokenController
{
}
