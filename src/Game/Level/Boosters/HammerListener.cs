using Plumora.Engine;

namespace Plumora.Game.Level;

/// <summary>Hears the two moments of the hammer's swing.</summary>
public sealed class HammerListener : Component
{
    public HammerButton? m_hammerButton;

    public void HammerHitsGround() => m_hammerButton?.OnHammerHitsGround();

    public void HammerDisappearFinished() => m_hammerButton?.OnHammerDisapperFinished();
}
