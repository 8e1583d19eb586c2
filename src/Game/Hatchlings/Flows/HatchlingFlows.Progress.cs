namespace Plumora.Game.Hatchlings;

public sealed partial class HatchlingFlows
{
    /// <summary>Somebody moves in, from the way to the room until the last gift is handed over.</summary>
    public bool IsInviting => m_invitation is { IsRunning: true };
}
