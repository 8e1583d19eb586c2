namespace Plumora.Game.App;

/// <summary>The feathers of the running level have changed.</summary>
public sealed class LeagueScoreAdded
{
    public int oldScore;
    public int newScore;
}

/// <summary>A token of the collect event has reached its counter, or a level begins without any.</summary>
public sealed class TokenCollectedEvent
{
    public int currentTokenAmount;
}

/// <summary>The generator event's meter has changed.</summary>
public sealed class GlintGeneratorScoreAdded
{
    public int oldScore;
    public int newScore;
}
