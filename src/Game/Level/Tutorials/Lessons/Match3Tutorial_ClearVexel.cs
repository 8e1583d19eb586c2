namespace Plumora.Game.Level;

/// <summary>The goal to launch Vexel.</summary>
public sealed class Match3Tutorial_ClearVexel() : OneTextTutorial("TID_GOAL_VEXEL");
