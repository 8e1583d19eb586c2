using Plumora.Game.Framework;

namespace Plumora.Game.Island;

public sealed class IslandFeature : Feature, IHasPopupCompanions, IHasScenes
{
    public IEnumerable<(string Name, Action Build)> Scenes => [(StatusBarExhibit.SceneName, StatusBarExhibit.Build)];

    public IEnumerable<IPopupCompanion> MakeCompanions(PopupManager manager) =>
        [IslandStatusBar.Template.Copy<IslandStatusBar>(manager.PopupRoot), new PopupScheduler()];
}
