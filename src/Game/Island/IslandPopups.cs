/*
 * Extends PopupManager with what the island needs from it: its two companions, two templates and a
 * spotlight. The companions are looked up by type and must have been made first, as
 * IslandFeature.MakeCompanions does. The templates are kept in a slot of the manager's world, not
 * in static fields.
 */
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>What the island keeps with the popup manager.</summary>
public static class IslandPopups
{
    private const float SpotlightRadius = 0.3f;
    private const float SpotlightSoftness = 0.1f;

    extension(PopupManager manager)
    {
        public IslandStatusBar StatusBar => manager.Companion<IslandStatusBar>()!;

        public PopupScheduler PopupScheduler => manager.Companion<PopupScheduler>()!;

        public Template? IslandUITemplate
        {
            get => manager.World.Slot<Kept>().IslandUI;
            set => manager.World.Slot<Kept>().IslandUI = value;
        }

        public Template? UnlockEffectTemplate
        {
            get => manager.World.Slot<Kept>().UnlockEffect;
            set => manager.World.Slot<Kept>().UnlockEffect = value;
        }

        /// <summary>Leaves only a circle around this widget in the light, or puts the light back on.</summary>
        public void Spotlight(bool isOn, UIRect? around)
        {
            var spot = manager.SpotlightOverlay;
            spot.Object.SetActive(isOn);
            // Without a widget the overlay still goes on, with whatever circle it had before.
            if (!isOn || around == null)
                return;
            Span<Vector3> corners = stackalloc Vector3[4];
            around.GetWorldCorners(corners);
            var camera = IslandMenus.Instance?.InterfaceCamera ?? manager.PopupCamera;
            // Corners 0 and 2 lie opposite each other, so their mean is the middle: (100, 200) and
            // (300, 260) give (200, 230).
            var center = camera.WorldToViewport((corners[0] + corners[2]) / 2);
            spot.CenterX = center.X;
            spot.CenterY = center.Y;
            spot.Radius = SpotlightRadius;
            spot.Softness = SpotlightSoftness;
        }
    }

    private sealed class Kept
    {
        public Template? IslandUI;
        public Template? UnlockEffect;
    }
}
