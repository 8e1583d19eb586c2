using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>For testers, L opens the list of levels. The level behind it waits and loses nothing.</summary>
public sealed class LevelKeys : Component
{
    protected override void Tick()
    {
        if (BuildConfig.IsCheatsEnabled && World.Input.IsKeyPressed("L")
            && PopupManager.Instance is { IsGlobalInputBlocked: false, IsAnyPopupOpen: false, IsAnyPopupOpening: false } popups)
        {
            popups.GetPopup<PopupLevels>()?.Open();
        }
    }
}
