using Plumora.Engine;
using Plumora.Game.Debug;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>Lets testers say which adverts there are. Each stays as it really is until its button is pressed.</summary>
public sealed class AdsPage : Feature, IHasDebugPages
{
    private static readonly (string Name, string Placement)[] s_videos =
    [
        ("Gacha", HatchServices.PlacementVideoRewardGacha), ("ExtraTurns", HatchServices.PlacementVideoRewardExtraTurns),
        ("SeasonAdsGacha", HatchServices.PlacementVideoSeasonAdsGacha), ("NightmareContinue", HatchServices.PlacementVideoNightmareContinue),
        ("GetLife", HatchServices.PlacementVideoGetLife),
    ];

    public IEnumerable<DebugPage> DebugPages => [new(17, "ADS", Build)];

    private static HatchServices Services => Hatch.Services!;

    private static void Build(DebugPanel panel, SceneObject page)
    {
        foreach (var (name, placement) in s_videos)
        {
            panel.AddButton(
                page, "VideoReward " + name, () => Services.DebugSetAdsReady(placement, !Services.IsAdsReady(placement)),
                button => DebugPanel.Label(button, $"VideoReward {name} {Services.IsAdsReady(placement)}"));
        }

        const string News = HatchServices.PlacementNewsFeed;
        panel.AddButton(
            page, "Newsfeed counter", static () => Services.DebugSetNewContentCount(News, Services.GetAdsNewContentCount(News) == 0 ? 1 : 0),
            static button => DebugPanel.Label(button, "Newsfeed counter" + Services.GetAdsNewContentCount(News)));
        panel.AddToggle(page, "Fail Video Reward", Services.DebugFailVideoReward, static isOn => Services.DebugFailVideoReward = isOn);
    }
}
