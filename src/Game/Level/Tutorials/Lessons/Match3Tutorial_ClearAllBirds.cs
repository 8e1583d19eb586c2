namespace Plumora.Game.Level;

/// <summary>The goal to launch birds.</summary>
public sealed class Match3Tutorial_ClearAllBirds() : OneTextTutorial("TID_GOAL_BIRDS");
