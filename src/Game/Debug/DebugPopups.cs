using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Services;

namespace Plumora.Game.Debug;

/// <summary>The panel of cheat builds stands beside the popups; this is what others ask of it.</summary>
public static class DebugPopups
{
    extension(PopupManager manager)
    {
        public DebugPanel? DebugPanel => manager.Companion<DebugPanel>();
        public bool DebugPanelVisible => manager.DebugPanel?.Visible ?? false;
        public bool DebugPanelIsAutoInput => manager.DebugPanel?.IsAutoInput ?? false;
        public bool DebugPanelIsAlwaysShowHints => manager.DebugPanel?.AlwaysShowHints ?? false;
        public float DebugTimeScale => manager.DebugPanel?.TimeScale ?? 1;

        private DebugPanel? CheatPanel => BuildConfig.IsCheatsEnabled ? manager.DebugPanel : null;

        public void ToggleDebugPanel()
        {
            if (manager.DebugPanel is { } panel)
                manager.StartRoutine(Toggle(panel));
        }

        public void CloseDebugPanel() => manager.DebugPanel?.Visible = false;

        public void DebugSwipeUp() => manager.CheatPanel?.DebugSwipeUp();
        public void DebugSwipeDown() => manager.CheatPanel?.DebugSwipeDown();
        public void DebugSwipeLeft() => manager.CheatPanel?.DebugSwipeLeft();
        public void DebugSwipeRight() => manager.CheatPanel?.DebugSwipeRight();
        public void DebugLongTap() => manager.CheatPanel?.DebugLongTap();
    }

    private static IEnumerator Toggle(DebugPanel panel)
    {
        yield return Wait.EndOfFrame;
        if (!panel.Visible)
            ExceptionsLog.Instance?.Logger.GetScreeshotBeforeOpeningDebugMenu();
        panel.Visible = !panel.Visible;
        panel.Object.MakeLast();
    }
}
