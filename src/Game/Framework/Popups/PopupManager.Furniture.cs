using System.Numerics;
using Plumora.Engine;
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
}
