using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>The bar of counters, as popups know it: shown or hidden while they are up, then put back as it was.</summary>
public interface IStatusBar : IPopupCompanion
{
    SceneObject Object { get; }

    /// <summary>Whether the screen behind all popups shows it. It may change its mind while a popup has the bar.</summary>
    bool IsOnScreen { set; }

    void PushState();

    void PopState();
}
