using Plumora.Game.App;

namespace Plumora.Game.LiveEvents;

/// <summary>The levels of the raid. They lead back to its map.</summary>
public sealed class RaidRoad : LevelRoad
{
    /// <summary>So many lie between two chests, and the numbers on the map begin anew behind each.</summary>
    private const int LevelsOfStretch = 16;

    public override GamePlayMode Mode => GamePlayMode.Raid;

    public override int LevelIndex => Game.m_currentRaidLevelIndex;

    public override Board.Level? Level => Game.m_currentLevelRaid;

    public override bool IsOver => MiniEventManager.Instance is not { IsRaidRunning: true };

    public override bool IsAttemptRemembered => false;

    public override bool LeadsHome => false;

    public override string AnalyticsName => "raid";

    public override void Prepare(bool isSafetyNetEnabled) => Game.PrepareRaidLevelToStart(isSafetyNetEnabled);

    public override int ChooseShownIndex() =>
        MiniEventManager.Instance?.RaidLogic is { IsRepeatRoad: false } ? LevelIndex % LevelsOfStretch : LevelIndex;

    public override int ShownIndex(int levelIndex) => Game.UILevelIndex;
}
