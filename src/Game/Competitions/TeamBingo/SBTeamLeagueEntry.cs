namespace Plumora.Game.Competitions;

/// <summary>A team among the others.</summary>
public sealed class SBTeamLeagueEntry : LeaderboardRow;
