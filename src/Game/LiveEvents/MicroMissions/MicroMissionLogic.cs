using Plumora.Board;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>A small wish at a time: so many of one thing in won levels, for a gift. The server counts, and thinks of the next one.</summary>
public sealed partial class MicroMissionLogic : EventLogic
{
    public static MicroMissionLogic? Running => MiniEventManager.Running<MicroMissionLogic>();

    public override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.MicroMission;

    public override void MakeUp() => MadeUpEvents.Run(new MiniEventInfo
    {
        type = QuestConfig.MiniEventType.MicroMission,
        currentMission = new MicroMissionInfo
        {
            target = TileObject.Type.Matchable4,
            value = 60,
            progress = 22,
            startTime = 1,
            endTime = new DateTimeOffset(PlayerState.Current.Now()).ToUnixTimeMilliseconds() + 40_000_000,
            rewards =
            [
                new GiftConfig.GiftBucketReward { type = Inventory.ItemTypes.BirdCoin, min = 250 },
                new GiftConfig.GiftBucketReward { type = Inventory.ItemTypes.BoosterHammer, min = 1 },
                new GiftConfig.GiftBucketReward { type = Inventory.ItemTypes.UnlimitedLives, min = 30 },
            ],
        },
    });

    public override bool IsDroppedByStatus => true;

    public GrandPrixInfo? Standings { get; set; }

    /// <summary>Never more than it takes.</summary>
    public int CurrentProgress => Info.currentMission is { } mission ? Math.Min(mission.progress, mission.value) : 0;

    public bool IsFinishedAllMission => Info.currentMission == null;

    public bool CurrentMissionRunning =>
        Info.currentMission is { } mission && Player.Now() > TimeOf(mission.startTime) && Player.Now() < TimeOf(mission.endTime);

    public long StartTime => Info.startTime;

    public bool HasBoostFactor => Info.boostFactor != 0 && GetBoostFactorEndtime() > Player.Now();

    /// <summary>What each thing counts in a level now.</summary>
    public int CountEach => HasBoostFactor ? GetBoostFactor() : 1;

    /// <summary>A mission has a time of its own.</summary>
    public override long GetEndTime(MiniEventInfo info) => info.currentMission?.endTime ?? 0;

    public override void OnCountdownEnd() => MiniEventManager.Instance?.RequestNewMicroEvent();

    /// <summary>Whether a piece counts that leaves the board.</summary>
    public static bool IsWanted(TileObject.Type target, MicroMissionSpecialTarget specialTarget, TileObject.Type piece, bool isInGoo) => specialTarget switch
    {
        MicroMissionSpecialTarget.Empty => TileObject.IsDuck(target) ? piece == TileObject.Type.Fish
            : piece == target && (TileObject.IsMatchableType(target) || TileObject.IsEnemyType(target) || target == TileObject.Type.StaticFlower),
        MicroMissionSpecialTarget.AnyPigs => TileObject.IsEnemyType(piece),
        MicroMissionSpecialTarget.AnyMarbles => TileObject.IsMovableBlocker(piece),
        MicroMissionSpecialTarget.AnyGoos => piece == TileObject.Type.Static11 || TileObject.IsMatchableType(piece) && isInGoo,
        _ => false,
    };

    public MicroMissionInfo? GetCurrentMicroMissionInfo() => Info.currentMission;

    public DateTime GetBoostFactorEndtime() => TimeOf(Info.boostEndTime);

    public int GetBoostFactor() => Info.boostFactor;

    public string? GetBoostFactorIcon() => Info.boostFactor == 0 ? null : GameData.Instance?.GetInventoryItemSprite(
        Info.boostFactor == 3 ? Inventory.ItemTypes.MicroMissionBoost3 : Inventory.ItemTypes.MicroMissionBoost2);

    public void UpdateGrandPrixPoint(int points)
    {
        Info.boardPoints += points;
        // An answer leaves the standings as they are, so repeated points are still in them.
        if (!Player.IsRepeating && Standings is { } standings)
            standings.grandPrixPoints += points;
    }

    public ValidationResult Validate(params object[] dependencies) => new();

    private static DateTime TimeOf(long milliseconds) => DateTime.UnixEpoch.AddMilliseconds(milliseconds);
}
