using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class CollectToken : Component
{
    public Label? m_text;

    public void SetText(string text) => throw new NotImplementedException();
}
