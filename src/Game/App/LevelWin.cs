using Plumora.Board;
using Plumora.Game.Level;

namespace Plumora.Game.App;

/// <summary>A win as it is booked. It is noted as soon as the rules say so, since its party may be cut short by a closed window.</summary>
public sealed class LevelWin
{
    public GamePlayMode mode;
    public int levelIndex;
    public string levelName = "";
    public LevelDifficultyGroups difficulty;
    public string? questId;
    public string? campaignId;
    public int totalCoins;
    public int campaignTokens;
    public int collectEventTokens;
    public int collectedRaidTokens;
    public int collectedBingoTokens;

    /// <summary>What the attempt had taken and a win gives back.</summary>
    public int lives;

    public LevelNotes notes = new();
}
