namespace Plumora.Game.Competitions;

/// <summary>Somebody in the player's team.</summary>
public sealed class SBPersonalLeagueEntry : LeaderboardRow;
