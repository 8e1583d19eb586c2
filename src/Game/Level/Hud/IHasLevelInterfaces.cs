using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>Brings strips for levels that look like the places they belong to.</summary>
public interface IHasLevelInterfaces : IPlace<IHasLevelInterfaces>
{
    /// <summary>
    /// By the name that a room gives, without its ending. The first child of the template's object holds the square that shows where a
    /// booster may be dropped, and then the one where it may not.
    /// </summary>
    Template? FindInterface(string name);
}
