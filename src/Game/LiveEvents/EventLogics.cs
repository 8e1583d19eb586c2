using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>What one kind of event does with its record.</summary>
public abstract class EventLogic(MiniEventInfo info)
{
    public MiniEventInfo Info { get; internal set; } = info;
}

public sealed partial class DreamLogic(MiniEventInfo info) : EventLogic(info)
{
    public DreamSession? GetCurrentSession() => Info.currentSession;

    public DreamOutcome? GetCurrentOutcome()
    {
        int outcome = Info.currentSession?.outcome ?? 0;
        return Info.currentSession?.outcomes is { } outcomes && outcome >= 0 && outcome < outcomes.Length ? outcomes[outcome] : null;
    }
}

public sealed partial class RaidLogic(MiniEventInfo info) : EventLogic(info)
{
    public void SetLevelIndex(int index) => Info.raidLevelIndex = index;

    public void SetBonusLevelIndex(int index) => Info.raidRepeatLevelIndex = index;

    public void AddRaidToken(int amount) => Info.raidTokenInventory += amount;
}

public sealed partial class TreasureHuntLogic(MiniEventInfo info) : EventLogic(info)
{
    public TreasureHuntLeaderboardResponse? Standings { get; set; }

    public void AddDice(int count) => Info.TH_dice += count;

    public void SetRoadProgress(int index) => Info.TH_roadProgress = index;

    public void AddPoint(int points)
    {
        Info.TH_point += points;
        if (Standings is { } standings)
            standings.players[standings.myIndex].score += points;
    }
}

public sealed partial class ColorPartyLogic(MiniEventInfo info) : EventLogic(info)
{
    public ColorPartyInfo? Standings { get; set; }

    public void UpdateColorPartyPoint(int points)
    {
        if (Standings is { } standings)
            standings.players[standings.myIndex].score += points;
    }
}

public sealed partial class PiggyBankLogic(MiniEventInfo info) : EventLogic(info)
{
    public void UpdatePiggyBankProgress(int progress) => Info.PB_piggyBankProgress = progress;
}

public sealed partial class MicroMissionLogic(MiniEventInfo info) : EventLogic(info)
{
    public GrandPrixInfo? Standings { get; set; }

    public void UpdateGrandPrixPoint(int points)
    {
        if (Standings is { } standings)
            standings.grandPrixPoints += points;
    }
}

/// <summary>A small chest on the way through the hatchling dive.</summary>
public sealed record DiveSmallChestData(int levelIndex, bool claimed);
