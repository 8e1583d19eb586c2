using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Debug;

namespace Plumora.Game.Framework;

/// <summary>The panel of cheat builds, and what it asks of the level.</summary>
public partial class PopupManager
{
    public Template? DebugPanelTemplate { get; set; }
    public Button DebugToggleButton { get; private set; } = null!;
    public DebugPanel? DebugPanel { get; private set; }
    public bool DebugPanelVisible => DebugPanel?.Visible ?? false;
    public bool DebugPanelIsAutoInput => DebugPanel?.IsAutoInput ?? false;
    public bool DebugPanelIsAlwaysShowHints => DebugPanel?.IsAlwaysShowHints ?? false;
    public float DebugTimeScale => DebugPanel?.TimeScale ?? 1;

    public void ToggleDebugPanel()
    {
        if (DebugPanel != null)
            StartRoutine(Toggle(DebugPanel));
    }

    public void CloseDebugPanel()
    {
        if (DebugPanel != null)
            DebugPanel.Visible = false;
    }

    public void DebugSwipeUp() => CheatPanel?.DebugSwipeUp();
    public void DebugSwipeDown() => CheatPanel?.DebugSwipeDown();
    public void DebugSwipeLeft() => CheatPanel?.DebugSwipeLeft();
    public void DebugSwipeRight() => CheatPanel?.DebugSwipeRight();
    public void DebugLongTap() => CheatPanel?.DebugLongTap();

    private DebugPanel? CheatPanel => BuildConfig.IsCheatsEnabled ? DebugPanel : null;

    private static IEnumerator Toggle(DebugPanel panel)
    {
        yield return Wait.EndOfFrame;
        if (!panel.Visible)
            ExceptionsLog.Instance?.Logger.GetScreeshotBeforeOpeningDebugMenu();
        panel.Visible = !panel.Visible;
        panel.Object.MakeLast();
    }

    protected virtual DebugPanel GetDebugPanel(SceneObject made) => made.GetBelow<DebugPanel>(includeHidden: true)!;

    private void CreateDebugPanel()
    {
        if (!BuildConfig.IsCheatsEnabled || DebugPanelTemplate == null)
        {
            DebugToggleButton.Object.SetActive(false);
            return;
        }

        DebugPanel = GetDebugPanel(DebugPanelTemplate.Copy(m_popupRoot));
        DebugPanel.ToggleButtonImage = DebugToggleButton.Get<Picture>();
        DebugPanel.Visible = World.Scenes.Active.Name == "Popups";
    }
}
