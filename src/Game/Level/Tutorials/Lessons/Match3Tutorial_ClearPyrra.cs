namespace Plumora.Game.Level;

/// <summary>The goal to launch Pyrra.</summary>
public sealed class Match3Tutorial_ClearPyrra() : OneTextTutorial("TID_GOAL_PYRRA");
