using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>The goals of the level, shown before it starts.</summary>
public sealed class PopupSplashLevelObjectives : PopupBase
{

}
