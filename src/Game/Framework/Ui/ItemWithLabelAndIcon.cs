using Plumora.Engine;

namespace Plumora.Game.Framework;

public sealed class ItemWithLabelAndIcon : Component
{
    public Label m_label = null!;
    public Picture m_icon = null!;
    public SceneObject m_check = null!;

    public string Label
    {
        get => m_label.Text;
        set => m_label.Text = value;
    }

    public Sprite? Icon
    {
        get => m_icon.Sprite;
        set => m_icon.Sprite = value;
    }

    public Color IconColor
    {
        get => m_icon.Color;
        set => m_icon.Color = value;
    }

    /// <summary>The tick mark.</summary>
    public SceneObject Check => m_check;
}
