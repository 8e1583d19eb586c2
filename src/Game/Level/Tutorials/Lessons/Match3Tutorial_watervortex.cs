namespace Plumora.Game.Level;

/// <summary>Water that carries pieces into a vortex.</summary>
public sealed class Match3Tutorial_watervortex() : OneTextTutorial("TID_TUT_VORTEX");
