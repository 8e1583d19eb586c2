using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>The banners that popups' titles stand on, kept with the popup manager.</summary>
public static class TitleBanners
{
    extension(PopupManager manager)
    {
        public List<TitleBannerInfo> m_bannerInfos => manager.World.Slot<Kept>().Banners;

        public TitleBannerInfo? GetTitleBannerInfo(TitleBannerType type) =>
            manager.m_bannerInfos.Find(banner => banner.titleBannerType == type);
    }

    private sealed class Kept
    {
        public readonly List<TitleBannerInfo> Banners = [];
    }
}
