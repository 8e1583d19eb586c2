namespace Plumora.Game.Player;

public enum ComingSoonType
{
    Levels = 0,
    Campaign = 1,
}

public sealed partial class GameConfig
{
    public sealed partial class MasterConfigurationData
    {
        public int levelsCount;
        public ComingSoonData? comingSoon;
        public bool isDoubleScoreInBonusMode;
        public bool isDoubleScoreInHardLevels;
        public bool isDoubleScoreInExtremeLevels;
        public string? extraTurnsVariantId;
        public int timeToRefillLifeSec;
        public int timeToRefillFreeGachaSec;
        public int timeToRefillSeasonAdsGacha;
        public bool forceSeasonAdsGacha;
        public int seasonAdsGachaLevel = 13;
        public int interstitialStartLevel;
        public int rewardedInterstitialStartLevel;
        public int surveyStartLevel;
        public int levelExtraTurnsAds = 3;
        public int freeExtraTurnsLevel = 23;
        public int freeExtraTurnsCount = 2;
        public bool extremeLevelBannersDisabled;
        public float moveSuggestionDelay = 3;
        public float moveSuggestionDelaySlow = 3;
        public bool moveHighlighter;
        public int objectivesLeftHighlighter;
        public int showHintAfterTurn = -1;
        public bool disableVisualizationFallbackFeature;
        public string autoPlayAllMechanicsLevels = "";
        public int showIngameBoosterButtonsAfterLevel = 4;
        public bool isReshuffleEnabled = true;
        public int newReshuffleMatchAmount = 1;
        public int newReshuffleMinimumMatchAmount = 1;
        public bool showHardExtremeInPlayButton;
        public string noHardExtremeLabelsLevels = "";
        public string forcedHardLabelsLevels = "";
        public string forcedExtremeLabelsLevels = "";
        public bool forceClassicFbLoginOnIos;
        public int squareMatchTutorialLevelIndex = 7;
        public bool isSquareMatchEnabled = true;
        public bool isATTEnabledForOldUsers;
        public bool DLMC_isEnabled;
        public int[]? DLMC_moveAdditions;
        public int[]? DLMC_moveDeductions;
        public int[]? DLMC_baseWinRate;
        public int DLMC_moveAdditionWinRateDiff = 5;
        public int DLMC_moveDeductionWinRateDiff = 5;
        public bool RS_isEnabled;
        public int[]? RS_minimumAttempts;
        public int[]? RS_maxmimumAttempts;
        public int[]? RS_moveAdditions;
        public int RS_hiatusOfflineHours = 48;
        public bool ThemeMatchable_isEnabled;
    }

    public sealed class ComingSoonData
    {
        public ComingSoonDataItem[]? items;
    }

    public sealed class ComingSoonDataItem
    {
        public long timestamp;
        public ComingSoonType comingSoonType;
        public int amount;
        public string? id;
    }
}
