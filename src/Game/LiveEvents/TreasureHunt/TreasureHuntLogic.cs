using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

public sealed class TreasureHuntLogic : EventLogic
{
    public override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.TreasureHunt;

    public TreasureHuntLeaderboardResponse? Standings { get; set; }

    public void AddDice(int count) => Info.TH_dice += count;

    public void SetRoadProgress(int index) => Info.TH_roadProgress = index;

    public void AddPoint(int points)
    {
        Info.TH_point += points;
        // An answer leaves the standings as they are, so a repeated point is still in them.
        if (!Player.IsRepeating && Standings?.players.ElementAtOrDefault(Standings.myIndex) is { } own)
            own.score += points;
    }
}
