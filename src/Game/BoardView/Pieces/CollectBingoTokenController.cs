/*
 * Adds nothing to CollectTokenController, so tokens show and count just as there.
 */
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class CollectBingoTokenController : CollectTokenController
{

}
