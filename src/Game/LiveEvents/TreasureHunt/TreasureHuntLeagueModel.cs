using Plumora.Game.Competitions;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>The board of a hunt. Places and order are the server's.</summary>
public sealed class TreasureHuntLeagueModel(string id) : LeaderboardModel<TreasureHuntLeaderboardEntry>(id)
{
    public void Update(TreasureHuntLeaderboardResponse response)
    {
        Take(response.players.Length, "", response.players, response.myIndex, response.prizeTiers);
        // Until the player has chosen who they are, they see themselves as on the island of the hunt.
        if (MyEntry is not { } own || GameProgress.Instance is not { } progress)
            return;
        if (progress.GetNameSeed() == 0)
            own.name = Localizer.Localize("TID_TREASUREHUNT_YOU");
        if (progress.GetAvatarSeed() == 0)
            own.imageRandomSeed = own.facebookId.Length == 0 ? PopupTreasureHunt.StandInSeed : 0;
    }
}
