using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.Quests;

/// <summary>The island's buttons of the running campaign and of the next one. Scenes of quests have their own way back to it.</summary>
public sealed class SeasonsFeature : Feature, IHasIslandButtons, IHasScenes
{
    int IPlace<IHasIslandButtons>.Number => 5;

    public IEnumerable<(string Name, Action Build)> Scenes => [(SeasonWidgetsExhibit.SceneName, SeasonWidgetsExhibit.Build)];

    public IEnumerable<IslandButton> IslandButtons =>
    [
        new(IslandButton.Place.Events, SeasonButton.Running, static () => IsRunning(isOffSeason: false)) { StaysAtHome = true },
        new(IslandButton.Place.Events, OffSeasonButton.Running, static () => IsRunning(isOffSeason: true)) { StaysAtHome = true },
        new(IslandButton.Place.Events, SeasonButton.Upcoming, static () => IsNext(QuestManager.UpcomingType.Season)) { StaysAtHome = true },
        new(IslandButton.Place.Events, OffSeasonButton.Upcoming, static () => IsNext(QuestManager.UpcomingType.OffSeason)) { StaysAtHome = true },
        new(IslandButton.Place.Offers, SeasonGachaBoxUI.Template, static () => SeasonGachaBoxUI.IsOffered) { StaysAtHome = true },
    ];

    /// <summary>A campaign that this player can join.</summary>
    public static bool IsAnyRunning =>
        QuestManager.Instance is { IsCurrentCampaignRunning: true } && GameProgress.Instance?.LastLevelIndex >= GameConfig.CampaignEnabledAtLevel;

    private static bool IsRunning(bool isOffSeason) => IsAnyRunning && QuestManager.Instance!.CurrentCampaignData!.IsOffSeason == isOffSeason;

    private static bool IsNext(QuestManager.UpcomingType type) => !IsAnyRunning && QuestManager.Instance?.WhatIsUpcoming() == type;
}
