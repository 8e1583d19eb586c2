using System.Globalization;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Level;
using srv;

namespace Plumora.Game.Quests;

/// <summary>
/// A goal for a while, given by the server. What happens in levels moves it on; each handler answers whether there is something to store.
/// </summary>
public abstract class QuestBase
{
    public const string KEY_COMPLETED_QUESTLEVELS = "TotalCompletedQuestLevels";
    public const string KEY_LAST_CAMPAIGN_ID = "LastCampaignId";

    public QuestType questType;
    public string uniqueId = "";

    /// <summary>Changed by the manager only, which tells everybody.</summary>
    public QuestState state = QuestState.NotStarted;

    public DateTime startTime, endTime;

    /// <summary>-1 but for the quest that a campaign begins with.</summary>
    public int initialIndex = -1;

    /// <summary>The campaign that it belongs to, if any.</summary>
    public string groupId = "";

    public string roomId = "";
    public string[] giftIds = [];
    public string[] groupGiftIds = [];

    /// <summary>Who is seen in its scene.</summary>
    public string HatchlingId = "";

    public GachaGiftItem[] PartGifts = [];

    /// <summary>The island tells once that it has begun.</summary>
    public bool ShowStartingNotification;

    private protected QuestBase(QuestType kind) => questType = kind;

    public bool IsActive => state == QuestState.Active;

    public bool IsRewarded => state == QuestState.Rewarded;

    public bool IsExpired => state == QuestState.Expired;

    public bool IsInitialQuest => initialIndex >= 0;

    public int InitialIndex => initialIndex;

    public abstract bool CalculateIsCompleted();

    public abstract float CalculatePercentageCompleted();

    /// <summary>
    /// Answers false, and changes nothing, when it isn't the data of such a quest. The server may not know yet what was done since it was
    /// told last, which is that payload: then the player's own progress counts.
    /// </summary>
    public abstract bool UpdateFromData(QuestData data, long lastHeard = long.MaxValue);

    public virtual Player.InventoryRewardItem[]? GetRewards() => null;

    public abstract IEnumerable<QuestObjective> GetObjectives();

    public virtual bool HandleLevelFailed(LevelNotes notes) => false;

    public virtual bool HandleLevelCompleted(WonLevel win) => false;

    public virtual bool HandleTileDestroyed(TileObject.Type objType) => false;

    public virtual bool HandleFirstTurnCompleted() => false;

    public virtual bool ResetLastLevelAttempts(WonLevel win) => false;

    public string GetAnalyticsId() => string.Create(CultureInfo.InvariantCulture, $"{(long)(startTime - DateTime.UnixEpoch).TotalSeconds}_{(int)questType}_{(IsInitialQuest ? 1 : 0)}");

    /// <summary>How many levels were won in this campaign. Without one nothing is counted.</summary>
    protected static void IncrementCompletedLevels()
    {
        if (QuestManager.Instance?.CurrentCampaignData is not { } campaign)
            return;
        var settings = World.Current.Settings;
        int count = settings.GetText(KEY_LAST_CAMPAIGN_ID) == campaign.id ? settings.GetInt(KEY_COMPLETED_QUESTLEVELS) : 0;
        settings.SetText(KEY_LAST_CAMPAIGN_ID, campaign.id);
        settings.SetInt(KEY_COMPLETED_QUESTLEVELS, count + 1);
    }
}
