using Plumora.Game.Framework;

namespace Plumora.Game.App;

/// <summary>Who made the game.</summary>
public sealed partial class PopupCredits : PopupBase
{
    public void Open(Action? onClosed)
    {
        m_onExitClosing = onClosed;
        Open();
    }
}
