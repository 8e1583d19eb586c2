namespace srv;

public partial class PlayerStatusResponse
{
    public QuestData[] quests = [];
    public QuestSchedule[] questSchedule = [];
    public QuestGroupData[] questGroups = [];
    public NextCampaign? nextCampaign;
    public CampaignData? campaignData;
    public string[] unclaimedCampaignIds = [];
    public CampaignHistory? campaignHistory;
}
