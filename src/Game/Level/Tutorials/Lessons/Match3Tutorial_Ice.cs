namespace Plumora.Game.Level;

/// <summary>Ice.</summary>
public sealed class Match3Tutorial_Ice() : OneTextTutorial("TID_ICE_BLOCK_TUTORIAL");
