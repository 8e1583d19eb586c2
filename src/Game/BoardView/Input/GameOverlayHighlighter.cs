using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class GameOverlayHighlighter : Component
{
    public void SetLayer(string layer, int order) => throw new NotImplementedException();
    public void ResetLayers() => throw new NotImplementedException();
}
