namespace srv;

public class CampaignData
{
    public string id = "";
    public string roomId = "";
    public string hatchlingId = "";
    public long startTime;
    public long endTime;
    public long nextQuestStartTimestamp;
    public int startQuestPrice;
    public QuestGroupItem[] items = [];
    public int totalBonusQuestsStarted;

    public bool IsOffSeason => string.IsNullOrEmpty(roomId);
    public bool IsHatchlingOffSeason => IsOffSeason && !string.IsNullOrEmpty(hatchlingId);
    public bool IsUnderwaterCampaign => roomId == "sn4";
}

public class NextCampaign
{
    public long startTime;
    public string id = "";
    public string roomId = "";
    public string hatchlingId = "";
}

public class CampaignHistory
{
    public CampaignHistoryEntry[] entries = [];
}

public class CampaignHistoryEntry
{
    public string campaignId = "";
    public string roomId = "";
    public int rank;
    public int tier;
    public int questsCompleted;
}
