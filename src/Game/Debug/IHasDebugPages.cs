using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Debug;

/// <summary>Brings pages to the testers' panel, each at its number in the row of tabs.</summary>
public interface IHasDebugPages : IPlace<IHasDebugPages>
{
    IEnumerable<DebugPage> DebugPages { get; }
}

/// <summary>Build gets the page with its two columns; the panel makes the controls for them.</summary>
public sealed record DebugPage(int Number, string Name, Action<DebugPanel, SceneObject> Build);
