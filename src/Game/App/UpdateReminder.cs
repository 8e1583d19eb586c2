using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.App;

/// <summary>On the island, a version that is too old asks for its successor until it gets it.</summary>
public sealed class UpdateReminder : Component
{
    protected override void Tick()
    {
        if (PopupForceUpdate.IsDue && PopupManager.Instance is { CanOpenPopups: true } popups && !popups.IsPopupOpen<PopupForceUpdate>())
            popups.GetPopup<PopupForceUpdate>()?.Open();
    }
}
