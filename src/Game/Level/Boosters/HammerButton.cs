using Plumora.Engine;

namespace Plumora.Game.Level;

public sealed partial class HammerButton : Component
{
    public bool m_isPlacing;
    public SceneObject? m_rectangle;
    public SceneObject? m_rectangleNoDrop;

    /// <summary>One blow could win the level.</summary>
    public void SetSuggestion(bool isOn)
    {
    }
}
