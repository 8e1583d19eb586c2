using Plumora.Engine;

namespace Plumora.Game.Level;

public sealed class HammerPowerUpButton : Component
{
    public bool m_isPlacing;
}
