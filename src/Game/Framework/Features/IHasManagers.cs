using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Brings managers that live for the whole run. They are made in the order of the features' numbers.</summary>
public interface IHasManagers : IPlace<IHasManagers>
{
    IEnumerable<Template> Managers { get; }
}
