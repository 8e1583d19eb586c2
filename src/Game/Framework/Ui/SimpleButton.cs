using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>A button's text.</summary>
public sealed class SimpleButton : Component
{
    public Label m_label = null!;

    public string Label
    {
        get => m_label.Text;
        set => m_label.Text = value;
    }
}
