using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>Brings something that stands beside the board for the whole level, like a meter. Without an event to show it hides itself.</summary>
public interface IHasLevelWidgets : IPlace<IHasLevelWidgets>
{
    IEnumerable<Template> LevelWidgets { get; }
}
