using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>Shows the points of a collected event token.</summary>
public sealed class CollectToken : Component
{
    public Label? m_text;

    public void SetText(string text)
    {
        if (m_text != null)
            m_text.Text = text;
    }
}
