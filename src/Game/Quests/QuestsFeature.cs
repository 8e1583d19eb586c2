using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Quests;

public sealed class QuestsFeature : Feature, IHasRecords
{
    int IPlace<IHasRecords>.Number => 10;

    /// <summary>Quests come with the server's next answer.</summary>
    public void Load(PlayerRecords player)
    {
        player.Quests.Clear();
        player.Campaign = null;
    }

    public void TakeOver(PlayerRecords player, PlayerStatusResponse status) => player.Campaign = status.campaignData;
}
