namespace Plumora.Game.Competitions;

/// <summary>Somebody in a league. Whoever has more stands above; among equals the player, then whoever the server has listed before.</summary>
public sealed class LeagueEntry : LeaderboardRow, IComparable<LeagueEntry>, IComparable
{
    public LeagueEntry()
    {
    }

    public LeagueEntry(string facebookId, int score) => (this.facebookId, this.score) = (facebookId, score);

    public LeagueEntry(int nameRandomSeed, int imageRandomSeed, int score) =>
        (this.nameRandomSeed, this.imageRandomSeed, this.score) = (nameRandomSeed, imageRandomSeed, score);

    public int CompareTo(object? other) => other switch
    {
        null => CompareTo(null),
        LeagueEntry entry => CompareTo(entry),
        _ => throw new ArgumentException("Comparing LeagueEntry against invalid object"),
    };

    public int CompareTo(LeagueEntry? other)
    {
        if (other == null)
            throw new ArgumentException("Comparing LeagueEntry against null");
        if (ReferenceEquals(this, other))
            return 0;
        if (score != other.score)
            return other.score.CompareTo(score);
        if (isMyEntry && other.isMyEntry)
            throw new ArgumentException($"Two my entries: {name} and {other.name}");
        return isMyEntry ? -1 : other.isMyEntry ? 1 : Index.CompareTo(other.Index);
    }
}
