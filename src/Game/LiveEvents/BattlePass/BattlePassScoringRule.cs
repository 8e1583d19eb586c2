namespace Plumora.Game.LiveEvents;

public enum BattlePassScoringRule
{
    WinLevels = 0,
}
