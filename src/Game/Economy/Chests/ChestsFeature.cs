using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Economy;

public sealed class ChestsFeature : Feature, IHasIslandButtons
{
    public IEnumerable<IslandButton> IslandButtons => [new IslandButton(IslandButton.Place.Menu, GachaButton.Template, static () => true)];
}
