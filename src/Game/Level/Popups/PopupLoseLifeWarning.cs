using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>Asks before something is lost, and lists what.</summary>
public sealed partial class PopupLoseLifeWarning : PopupBase
{
    public void Open(
        Action? onAccept, Action? onReject, string message, string title, string buttonText, bool isLivesEnabled,
        bool forceLeaguePopup = false, bool forceStreakPopup = false, bool forceBingoPopup = false, bool forceTokenPopup = false) => onAccept?.Invoke();
}
