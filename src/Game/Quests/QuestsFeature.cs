using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Quests;

public sealed class QuestsFeature : Feature, IHasManagers, IHasRecords
{
    int IPlace<IHasManagers>.Number => 30;

    public IEnumerable<Template> Managers => [Template.Of<QuestManager>()];

    int IPlace<IHasRecords>.Number => 10;

    /// <summary>Quests come with the server's next answer.</summary>
    public void Load(PlayerRecords player)
    {
        player.Quests.Clear();
        player.Campaign = null;
    }

    public void TakeOver(PlayerRecords player, PlayerStatusResponse status) => player.Campaign = status.campaignData;

    public void Tell(PlayerRecords player, PlayerStatusResponse known) => known.campaignData = player.Campaign;
}
