using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed class DreamFeature : Feature, IHasIslandButtons
{
    int IPlace<IHasIslandButtons>.Number => 25;

    public IEnumerable<IslandButton> IslandButtons =>
        [new(IslandButton.Place.Events, DreamButton.Template, static () => MiniEventManager.IsToBeSeen(QuestConfig.MiniEventType.Tower))];
}
