using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>A sign in a room. Whatever is written on it gets no wider than what its author wrote.</summary>
public sealed class SignDecoration : Component
{
    public Label m_textMesh = null!;
    public Mode m_mode;
    public string m_text = "";

    public enum Mode
    {
        Static = 0,

        /// <summary>Greets whoever the device belongs to.</summary>
        PlayerName = 1,
    }

    protected override void OnCreate()
    {
        float room = m_textMesh.PreferredWidth;
        m_textMesh.Text = m_mode == Mode.PlayerName ? "Hi " + Environment.UserName : m_text;
        float width = m_textMesh.PreferredWidth;
        if (width > room)
            m_textMesh.FontSize *= room / width;
    }
}
