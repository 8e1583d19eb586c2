using Plumora.Game.LiveEvents;

namespace Plumora.Game.Player;

public sealed partial class PlayerRecords
{
    public EventRecords Events => field ??= new EventRecords(this);
}
