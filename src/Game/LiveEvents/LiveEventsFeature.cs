using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

public sealed class LiveEventsFeature : Feature, IHasManagers, IHasRecords
{
    int IPlace<IHasManagers>.Number => 30;

    public IEnumerable<Template> Managers => [Template.Of<MiniEventManager>()];

    int IPlace<IHasRecords>.Number => 20;

    /// <summary>Events come with the server's next answer.</summary>
    public void Load(PlayerRecords player) => player.Events.Clear();

    public void TakeOver(PlayerRecords player, PlayerStatusResponse status) => player.Events.Schedule = status.events;
}
