using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Debug;

public sealed class DebugFeature : Feature, IHasPopupCompanions, IHasScenes
{
    public IEnumerable<(string Name, Action Build)> Scenes =>
        [(PopupExhibit.SceneName, PopupExhibit.Build), (WidgetsExhibit.SceneName, WidgetsExhibit.Build)];

    public IEnumerable<IPopupCompanion> MakeCompanions(PopupManager manager)
    {
        if (!BuildConfig.IsCheatsEnabled || DebugPanel.Template is not { } template)
            return [];
        var toggle = manager.Object.AddButton("Debug", "icons/gear", manager.ToggleDebugPanel).Anchor(0, 0).Pivot(0, 0).Sized(70, 70);
        var panel = template.Copy<DebugPanel>(manager.PopupRoot);
        panel.ToggleButtonImage = toggle.Get<Picture>();
        panel.Visible = manager.World.Scenes.Active.Name == PopupExhibit.SceneName;
        return [panel];
    }
}
