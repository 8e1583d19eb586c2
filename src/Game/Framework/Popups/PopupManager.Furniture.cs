using System.Collections;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Debug;
using Plumora.Game.Island;
using Plumora.Game.Quests;

namespace Plumora.Game.Framework;

/// <summary>What other screens fetch from the popup manager or have it do for them.</summary>
public partial class PopupManager
{
    private const float SpotlightRadius = 0.3f;
    private const float SpotlightSoftness = 0.1f;

    public List<QuestTrackInfo> m_questTracks = [];
    public List<TitleBannerInfo> m_bannerInfos = [];

    public Template? IslandUITemplate { get; set; }
    public Template? UnlockEffectTemplate { get; set; }
    public Template? ChallengePanelTemplate { get; set; }

    public Template? GetQuestTrackTemplate(QuestType questType) =>
        m_questTracks.Find(track => track.questType == questType)?.template;

    public TitleBannerInfo? GetTitleBannerInfo(TitleBannerType type) =>
        m_bannerInfos.Find(banner => banner.titleBannerType == type);

    public void ShowStatusBar() => m_statusBarInstance.Object.SetActive(true);

    public void HideStatusBar() => m_statusBarInstance.Object.SetActive(false);

    public void BringStatusBarToFront() => m_statusBarInstance.Object.MakeLast();

    public void ResetFastForwardController() => m_fastForward.TurnOff();

    /// <summary>Leaves only a circle around this widget in the light, or puts the light back on.</summary>
    public void Spotlight(bool isOn, UIRect? around)
    {
        SpotlightOverlay.Object.SetActive(isOn);
        if (!isOn || around == null)
            return;
        Span<Vector3> corners = stackalloc Vector3[4];
        around.GetWorldCorners(corners);
        var camera = IslandMenus.Instance?.InterfaceCamera ?? PopupCamera;
        var center = camera.WorldToViewport((corners[0] + corners[2]) / 2);
        SpotlightOverlay.CenterX = center.X;
        SpotlightOverlay.CenterY = center.Y;
        SpotlightOverlay.Radius = SpotlightRadius;
        SpotlightOverlay.Softness = SpotlightSoftness;
    }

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
}
