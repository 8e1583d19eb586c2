using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>A short message over the board.</summary>
public sealed class PopupLevelSplashMessage : PopupBase
{
    public void OpenShowNoMoreMatches() => throw new NotImplementedException();
}
