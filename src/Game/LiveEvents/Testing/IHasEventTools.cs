using Plumora.Engine;
using Plumora.Game.Debug;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>Adds something of its own to the testers' page of events.</summary>
public interface IHasEventTools : IPlace<IHasEventTools>
{
    /// <summary>Of an event of the calendar that isn't among the kinds which all players share.</summary>
    string? EventName => null;

    /// <summary>Controls beside the switches, in the right column.</summary>
    void AddTools(DebugPanel panel, SceneObject page)
    {
    }
}
