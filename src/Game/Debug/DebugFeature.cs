using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Debug;

public sealed class DebugFeature : Feature, IHasPopupCompanions, IHasScenes, IHasDebugPages
{
    public IEnumerable<(string Name, Action Build)> Scenes =>
        [(PopupExhibit.SceneName, PopupExhibit.Build), (WidgetsExhibit.SceneName, WidgetsExhibit.Build)];

    public IEnumerable<DebugPage> DebugPages => [new DebugPage(1, "Cheats", static (panel, page) => new CheatsPage(panel, page).Build())];

    public IEnumerable<IPopupCompanion> MakeCompanions(PopupManager manager)
    {
        if (!BuildConfig.IsCheatsEnabled)
            return [];
        var panel = DebugPanel.Template.Copy<DebugPanel>(manager.PopupRoot);
        panel.ToggleButtonImage = manager.Object.AddPicture("Debug", "icons/gear").Anchor(0, 0).Pivot(0, 0).At(12, 12).Sized(90, 90);
        panel.ToggleButtonImage.Object.Add(new UIGestureController
        {
            m_onShortTap = manager.ToggleDebugPanel,
            m_onLongTap = manager.DebugLongTap,
            m_onSwipeUp = manager.DebugSwipeUp,
            m_onSwipeDown = manager.DebugSwipeDown,
            m_onSwipeLeft = manager.DebugSwipeLeft,
            m_onSwipeRight = manager.DebugSwipeRight,
        });
        panel.Visible = manager.World.Scenes.Active.Name == PopupExhibit.SceneName;
        return [panel];
    }
}
