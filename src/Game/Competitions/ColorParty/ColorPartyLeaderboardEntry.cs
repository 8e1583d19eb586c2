namespace Plumora.Game.Competitions;

/// <summary>A guest of the party.</summary>
public sealed class ColorPartyLeaderboardEntry : LeaderboardRow;
