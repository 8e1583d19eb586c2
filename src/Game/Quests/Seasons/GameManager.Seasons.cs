using Plumora.Game.Player;
using Plumora.Game.Quests;

namespace Plumora.Game.App;

public sealed partial class GameManager
{
    /// <summary>
    /// Nobody comes home into a room whose season has ended meanwhile. Testers can still be sent there: they haven't been there last.
    /// </summary>
    private void LeavePastSeason()
    {
        bool isOpen = QuestManager.Instance is { IsCurrentCampaignRunning: true } && IsInSeasonRoom;
        if (CurrentRoomData.IsSeasonal && !isOpen && GameProgress.Instance is { } progress && progress.GetLastVisitedRoomIndex() == RoomIndex)
            RoomIndex = progress.GetLastVisitedNotSeasonalRoomIndex();
    }
}
