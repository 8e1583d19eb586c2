using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Services;

/// <summary>The way to the settings from the island; a level has its pause.</summary>
public sealed class SettingsGear : Component, IPopupCompanion
{
    private SceneObject m_button = null!;

    public static SettingsGear AddTo(PopupManager manager)
    {
        var place = manager.Object.AddBox("Settings gear").Anchor(1, 0).At(-76, 82).Sized(110, 118);
        place.SiblingIndex = 0;
        var gear = place.Add<SettingsGear>();
        var button = place.AddButton("Button", "ui/button_round", Open).Sized(110, 118);
        button.Content!.Object.AddPicture("Icon", "icons/gear").At(0, 6).Sized(76, 76);
        gear.m_button = button.Object;
        return gear;
    }

    protected override void Tick() => m_button.SetActive(
        IslandMenus.Instance != null && PopupManager.Instance is { IsAnyOverlayOpen: false, IsGlobalInputBlocked: false });

    private static void Open()
    {
        Sounds.ButtonPress();
        PopupManager.Instance!.GetPopup<PopupSettings>()!.Open();
    }
}
