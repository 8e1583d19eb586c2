namespace Plumora.Game.Level;

/// <summary>Frogs that live in mud.</summary>
public sealed class Match3Tutorial_Frog() : OneTextTutorial("TID_FROG_TUTORIAL");
