namespace Plumora.Game.Competitions;

/// <summary>Somebody on the board of a super streak.</summary>
public sealed class SSLeagueEntry : LeaderboardRow;
