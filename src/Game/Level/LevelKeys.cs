using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>L and the back key open the list of levels. The level behind it waits and loses nothing.</summary>
public sealed class LevelKeys : Component
{
    protected override void OnCreate() => EventManager.ConnectFor(this, Events.BackButtonPressed, OpenList);

    protected override void Tick()
    {
        if (World.Input.IsKeyPressed("L"))
            OpenList();
    }

    private static void OpenList()
    {
        if (PopupManager.Instance is { IsGlobalInputBlocked: false, IsAnyPopupOpen: false, IsAnyPopupOpening: false } popups)
            popups.GetPopup<PopupLevels>()?.Open();
    }
}
