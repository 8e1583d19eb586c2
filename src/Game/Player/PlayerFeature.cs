using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Player;

/// <summary>Loading a player also loads what the events, quests and leagues keep of them, so their managers come before.</summary>
public sealed class PlayerFeature : Feature, IHasManagers
{
    int IPlace<IHasManagers>.Number => 40;

    public IEnumerable<Template> Managers => [.. PlayerState.Singletons, Template.Of<GameClient>()];
}
