namespace Plumora.Game.Level;

/// <summary>What an event pays for a won level beside coins and feathers. The party counts it under its own picture.</summary>
/// <param name="Name">Under it the event finds the sum in the <see cref="App.WonLevel"/> that it books.</param>
public sealed record LevelTokens(string Name, string? Picture, int Amount)
{
    /// <summary>What a win at the first try adds.</summary>
    public int Bonus { get; set; }

    public int Total => Amount + Bonus;
}
