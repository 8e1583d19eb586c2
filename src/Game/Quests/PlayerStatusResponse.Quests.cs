namespace srv;

public partial class PlayerStatusResponse
{
    /// <summary>None when nothing is told of quests.</summary>
    public QuestData[]? quests;

    /// <summary>None when nothing is told of it.</summary>
    public QuestSchedule[]? questSchedule;

    public QuestGroupData[] questGroups = [];
    public NextCampaign? nextCampaign;
    public CampaignData? campaignData;
    public string[] unclaimedCampaignIds = [];
    public CampaignHistory? campaignHistory;
}
