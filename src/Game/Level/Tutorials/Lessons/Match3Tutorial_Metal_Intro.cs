namespace Plumora.Game.Level;

/// <summary>Rocks.</summary>
public sealed class Match3Tutorial_Metal_Intro() : OneTextTutorial("TID_TUTORIAL_METALBLOCK", isLower: true);
