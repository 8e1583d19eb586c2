using Plumora.Engine;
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
        public readonly List<TitleBannerInfo> Banners =
        [
            new(TitleBannerType.Normal, Pictures.Get("ui/title_ribbon")),
            new(TitleBannerType.League, Pictures.Get("ui/title_ribbon")),
            Hard(TitleBannerType.HardMode, "levelCourse/title_hard", "levelCourse/hard"),
            Hard(TitleBannerType.ExtremeMode, "levelCourse/title_extreme", "levelCourse/extreme"),
        ];

        private static TitleBannerInfo Hard(TitleBannerType type, string banner, string icon) => new(
            type, Pictures.Get(banner), Pictures.Get(icon), new Template("Difficulty", made =>
            {
                made.Sized(118, 118).Add(new Picture { Sprite = Pictures.Get(icon) });
                made.Add(new Breathe { Amount = 0.07f, Seconds = 0.5f });
            }, isRect: true));
    }
}
