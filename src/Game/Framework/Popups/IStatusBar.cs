using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>The bar of counters, as popups know it: shown or hidden while they are up, then put back as it was.</summary>
public interface IStatusBar : IPopupCompanion
{
    SceneObject Object { get; }

    void PushState();

    void PopState();
}
