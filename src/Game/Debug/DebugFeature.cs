using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.Debug;

public sealed class DebugFeature : Feature, IHasPopupCompanions, IHasScenes, IHasDebugPages
{
    private const int MostSymbols = 3000;

    public IEnumerable<(string Name, Action Build)> Scenes =>
        [(PopupExhibit.SceneName, PopupExhibit.Build), (WidgetsExhibit.SceneName, WidgetsExhibit.Build), (AnimationScene.SceneName, AnimationScene.Build)];

    public IEnumerable<DebugPage> DebugPages =>
    [
        new(1, "Cheats", static (panel, page) => new CheatsPage(panel, page).Build()),
        new(2, "Meta", ProgressPages.BuildMeta),
        new(3, "Net", static (panel, page) => new NetPage(panel, page).Build()),
        new(4, "FTUE", ProgressPages.BuildFtue),
        new(8, "Inv.", static (_, page) => DebugPanel.AddDataPage(page, static () => Inventory.Instance!.GetDebugData())),
        new(9, "Ex", static (_, page) => DebugPanel.AddDataPage(page, static () => ExceptionsLog.Instance?.GetLog(MostSymbols))),
        new(10, "Logs", BuildLogs),
        new(11, "GLog", BuildInputLog),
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

    private static void BuildLogs(DebugPanel panel, SceneObject page)
    {
        panel.AddButton(page, "Click to Upload to lumet", static () => ExceptionsLog.Instance?.Logger.SendShortLog());
        panel.AddButton(page, "Click to Upload previous log to lumet", static () => ExceptionsLog.Instance?.Logger.SendShortPreviousSessionLog());
        DebugPanel.AddDataPage(page, static () => ExceptionsLog.Instance?.Logger.GetLogText());
    }

    /// <summary>A click on the log copies it, and whoever has it can see the level again.</summary>
    private static void BuildInputLog(DebugPanel panel, SceneObject page)
    {
        panel.AddButton(page, "Replay clipboard", () =>
        {
            if (GameManager.Instance!.StartReplay(Clipboard.Text) is { } fault)
                PopupManager.Instance!.GetPopup<PopupGenericError>()?.Open(fault, "Replay");
            panel.Visible = false;
        });
        DebugPanel.AddDataButton(page, "", static () => Clipboard.Text = GameManager.Instance!.PlayerInputLog, static () => GameManager.Instance!.PlayerInputLog, 48);
    }
}
