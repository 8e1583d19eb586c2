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

    /// <summary>Each event adds its own. Who comes later may raise what is there already.</summary>
    public List<LevelTokens> tokens = [];

    public bool isFirstTry;
    public int bonusCoin;
    public int bonusFeather;
    public FirstTryRewardInfo? firstTryRewardInfo;
}
