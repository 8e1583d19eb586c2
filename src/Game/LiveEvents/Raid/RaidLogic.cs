using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>
/// A road of camps with a shop of its own, and behind its end a shorter one that goes round for as long as the raid lasts. Until a record
/// is bound there is no road.
/// </summary>
public sealed class RaidLogic : EventLogic
{
    public static RaidLogic? Running => MiniEventManager.Running<RaidLogic>();

    public override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.RaidEvent;

    public override void MakeUp() => MadeUpRaid.Schedule();

    public long StartTime => Info.startTime;

    /// <summary>How often a new piece in a raid's level brings a token, in a hundred.</summary>
    public int RaidTokenWeight => Info.raidTokenWeight;

    public int RaidTokenPerGem => Info.raidTokenPerGems;

    public int RaidTokenInventory => Info.raidTokenInventory;

    public int RaidRepeatCycleCount => Info.raidRepeatCycleCount;

    public RaidOfferResponse[] RaidOffers => Info.raidOffers;

    public int RaidLevelIndex => Known?.raidLevelIndex ?? 0;

    public int RaidRepeatLevelIndex => Known?.raidRepeatLevelIndex ?? 0;

    public int MaxLevelCount => Known?.raidLevelPools.Length ?? 0;

    /// <summary>The main road is behind the player.</summary>
    public bool IsRepeatRoad => Known != null && RaidLevelIndex >= MaxLevelCount;

    private MiniEventInfo? Known => Info;

    public int GetCurrentLevelIndex() => IsRepeatRoad ? RaidRepeatLevelIndex : RaidLevelIndex;

    public string GetCurrentLevelName()
    {
        if (!IsRepeatRoad)
            return GetLevelName(RaidLevelIndex);
        string[] round = Info.raidRepeatLevelPools;
        return round.Length == 0 ? "" : round[RaidRepeatLevelIndex % round.Length];
    }

    /// <summary>Of the main road.</summary>
    public string GetLevelName(int index) => MaxLevelCount == 0 ? "" : Info.raidLevelPools[index < MaxLevelCount ? index : 0];

    public RaidShopItemResponse[] GetListShopItem() => Known?.raidShopItems ?? [];

    public bool HasEnoughRaidToken(int price) => RaidTokenInventory >= price;

    public void AddRaidToken(int amount) => Info.raidTokenInventory += amount;

    /// <summary>Each win leads one level on, and nothing leads back.</summary>
    public void SetLevelIndex(int index)
    {
        if (!IsRepeatRoad && index == Info.raidLevelIndex + 1)
            Info.raidLevelIndex = index;
    }

    /// <summary>Behind the last level of the round comes its first.</summary>
    public void SetBonusLevelIndex(int index)
    {
        int length = Info.raidRepeatLevelPools.Length;
        if (length == 0 || index < 0)
            return;
        Info.raidRepeatLevelIndex = index % length;
        Info.raidRepeatCycleCount += index / length;
    }

    public ValidationResult Validate(params object[] dependencies) => new();
}
