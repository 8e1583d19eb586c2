using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

/// <summary>Whoever is impatient may hurry along what is shown until this is disposed.</summary>
public sealed class FastForwardHold : IDisposable
{
    private readonly FastForwardController? m_controller = PopupManager.Instance?.Companion<FastForwardController>();

    public FastForwardHold() => m_controller?.TurnOn();

    public void Dispose() => m_controller?.TurnOff();
}
