namespace Plumora.Game.Player;

public sealed partial class QuestConfig
{
    public enum MiniEventType
    {
        None = 0,
        Bingo = 1,
        Streak = 2,
        Tower = 3,
        Collect = 4,
        SuperStreak = 5,
        BonusFirstTry = 6,
        BattlePass = 7,
        MicroMission = 8,
        GlintGenerator = 9,
        RaidEvent = 10,
        PiggyBank = 11,
        ColorParty = 12,
        TreasureHunt = 13,
    }

    public enum BingoPattern
    {
        HLine2 = 0,
        VLine2 = 1,
        HLine3 = 2,
        VLine3 = 3,
        HLine5 = 4,
        VLine5 = 5,
        BSlash2 = 6,
        FSlash2 = 7,
        BSlash3 = 8,
        FSlash3 = 9,
        Box2 = 10,
        Box3 = 11,
        CrossX = 12,
        CrossT = 13,
        Corners = 14,
        Frame = 15,
        Full = 16,
        CycleDiagonal = 17,
        CycleTest = 18,
    }

    public enum TowerFloorType
    {
        Normal = 0,
        Jackpot = 1,
        SuperJackpot = 2,
    }

    public enum ChestType
    {
        Cheap = 0,
        Normal = 1,
        Premium = 2,
        Royal = 3,
    }
}
