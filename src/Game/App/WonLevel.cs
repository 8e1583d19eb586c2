using Plumora.Board;
using Plumora.Game.Level;

namespace Plumora.Game.App;

/// <summary>What a won level brings. It is kept from the moment when the rules say so until it is booked.</summary>
public sealed class WonLevel
{
    public GamePlayMode mode;
    public int levelIndex;
    public string levelName = "";
    public LevelDifficultyGroups difficulty;
    public string questId = "";
    public string campaignId = "";

    /// <summary>What this attempt has cost and the win gives back.</summary>
    public int lives;

    public int totalCoins;
    public int campaignTokens;

    /// <summary>What events are paid, each under the name of its <see cref="LevelTokens"/>.</summary>
    public Dictionary<string, int> tokens = [];

    public LevelNotes notes = new();

    public int TokensOf(string name) => tokens.GetValueOrDefault(name);
}
