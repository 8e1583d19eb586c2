using srv;

namespace Plumora.Game.Player;

public sealed partial class GameProgress
{
    public string? LastStartedQuest
    {
        get => Prefs.GetString("LastStartedQuest", null);
        set => Prefs.SetString("LastStartedQuest", value ?? "");
    }

    public void SetUnclaimedCampaignIds(string[]? ids) => Prefs.SetString("UnclaimedCampaignIds", string.Join('\n', ids ?? []));

    public List<string> GetUnclaimedCampaignIds() => Lines("UnclaimedCampaignIds");

    public void SetLastClaimedCampaignId(string id) => Prefs.SetString("LastClaimedCampaignId", id);

    public string? GetLastClaimedCampaignId() => Prefs.GetString("LastClaimedCampaignId", null);

    public string GetHistoryRoomId(string campaignId) => Prefs.GetString(campaignId + "toRoomId");

    public string GetHistoryCampaignId(string roomId) => Prefs.GetString(roomId + "campaign");

    public int GetHistoryCampaignTier(string roomId) => Prefs.GetInt(roomId + "tier");

    public int GetHistoryCampaignRank(string roomId) => Prefs.GetInt(roomId + "rank");

    public int GetHistoryCampaignQuestsCompleted(string roomId) => Prefs.GetInt(roomId + "questsCompleted");

    private static void TakeHistory(CampaignHistory? history)
    {
        // Nearly every answer has none, and saving makes the frame wait for the disk.
        if (history is not { entries.Length: > 0 })
            return;
        foreach (var entry in history.entries)
        {
            Prefs.SetString(entry.campaignId + "toRoomId", entry.roomId);
            Prefs.SetString(entry.roomId + "campaign", entry.campaignId);
            Prefs.SetInt(entry.roomId + "tier", entry.tier);
            Prefs.SetInt(entry.roomId + "rank", entry.rank);
            Prefs.SetInt(entry.roomId + "questsCompleted", entry.questsCompleted);
        }

        Prefs.Save();
    }
}
