using Plumora.Game.App;

namespace Plumora.Game.Debug;

/// <summary>A level that testers see again as its log tells it. It leads home, and nothing of it counts.</summary>
public sealed class ReplayRoad : LevelRoad
{
    public override GamePlayMode Mode => GamePlayMode.Replay;

    public override int LevelIndex => Game.m_currentLevelIndex;

    public override bool IsAttemptRemembered => false;

    public override bool HasLessons => false;

    public override bool AsksForRating => false;

    public override bool IsBooked => false;

    public override string AnalyticsName => "replay";

    /// <summary>Its place in the saga isn't known, and doesn't matter.</summary>
    public override string TitleOf(int number) => Game.CurrentLevelName;

    public override void Leave(bool isQuit) => Game.GoToIsland(fromLevel: false, fromQuestIsland: false);
}
