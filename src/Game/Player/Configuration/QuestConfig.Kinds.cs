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
}
