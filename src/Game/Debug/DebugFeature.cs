using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.Debug;

public sealed class DebugFeature : Feature, IHasPopupCompanions, IHasScenes, IHasDebugPages
{
    public IEnumerable<(string Name, Action Build)> Scenes =>
        [(PopupExhibit.SceneName, PopupExhibit.Build), (WidgetsExhibit.SceneName, WidgetsExhibit.Build)];

    public IEnumerable<DebugPage> DebugPages =>
    [
        new(1, "Cheats", static (panel, page) => new CheatsPage(panel, page).Build()),
        new(2, "Meta", ProgressPages.BuildMeta),
        new(4, "FTUE", ProgressPages.BuildFtue),
        new(8, "Inv.", static (_, page) => DebugPanel.AddDataPage(page, static () => Inventory.Instance!.GetDebugData())),
        new(11, "GLog", static (_, page) => DebugPanel.AddDataButton(page, "", static () => { }, static () => GameManager.Instance!.PlayerInputLog, 48)),
        new(12, "Grid", static (_, page) => DebugPanel.AddDataPage(page, static () => LevelManager.Instance?.m_gridView.GetActionsInfo(), 48)),
    ];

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
        panel.ToggleButtonImage.Object.Add(new DebugKey { Manager = manager });
        panel.Visible = manager.World.Scenes.Active.Name == PopupExhibit.SceneName;
        return [panel];
    }
}
