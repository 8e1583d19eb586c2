namespace Plumora.Game.Level;

/// <summary>The goal to set off marbles.</summary>
public sealed class Match3Tutorial_GemMarble() : OneTextTutorial("TID_GOAL_GEMBLOCK_MARBLE_GENERIC");
