using srv;

namespace Plumora.Game.Level;

/// <summary>What a won level pays: booked as a sum, shown in its parts.</summary>
public sealed class LevelPayout
{
    /// <summary>As the player's progress counts it in this mode of play, from 0.</summary>
    public int level;

    public int levelCoins;
    public int outfitCoins;
    public int levelCampaignTokens;
    public int outfitCampaignTokens;
    public int streakCampaignTokens;

    /// <summary>The feathers that birds and pieces brought in.</summary>
    public int leagueScore;

    public int collectEventTokens;
    public int raidTokens;
    public int bingoTokens;

    public bool isFirstTry;
    public int bonusCoin;
    public int bonusFeather;
    public int bonusBingoToken;
    public FirstTryRewardInfo? firstTryRewardInfo;
}
