namespace Plumora.Game.Level;

/// <summary>The goal to launch Thudra.</summary>
public sealed class Match3Tutorial_ClearThudra() : OneTextTutorial("TID_GOAL_THUDRA");
