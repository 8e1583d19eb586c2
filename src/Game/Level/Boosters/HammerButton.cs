using Plumora.Engine;

namespace Plumora.Game.Level;

public sealed partial class HammerButton : Component
{
    public bool m_isPlacing;

    /// <summary>One blow could win the level.</summary>
    public void SetSuggestion(bool isOn)
    {
    }
}
