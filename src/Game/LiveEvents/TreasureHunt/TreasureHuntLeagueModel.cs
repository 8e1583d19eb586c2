using Plumora.Game.Competitions;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>The board of a hunt. Places and order are the server's.</summary>
public sealed class TreasureHuntLeagueModel(string id) : LeaderboardModel<TreasureHuntLeaderboardEntry>(id)
{
    public void Update(IProfileNameManager? names, string socialNetworkId, TreasureHuntLeaderboardResponse? response)
    {
        UpdateFromData(response);
        IsUpdated = true;
        foreach (var row in m_entries)
        {
            // Until the player has chosen who they are, they see themselves as on the island of the hunt.
            if (row.isMyEntry && GameProgress.Instance is { } progress)
            {
                row.name = progress.GetNameSeed() == 0 ? Localizer.Localize("TID_TREASUREHUNT_YOU") : "";
                row.imageRandomSeed = progress.GetAvatarSeed() == 0 && socialNetworkId.Length == 0 ? PopupTreasureHunt.StandInSeed : progress.GetAvatarSeed();
            }

            row.Introduce(names, socialNetworkId);
        }
    }

    public void UpdateFromData(TreasureHuntLeaderboardResponse? response)
    {
        if (response != null)
            Take(response.players.Length, "", response.players, response.myIndex, response.prizeTiers);
    }
}
