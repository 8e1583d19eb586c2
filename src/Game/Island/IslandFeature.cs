using Plumora.Game.Framework;

namespace Plumora.Game.Island;

public sealed class IslandFeature : Feature, IHasPopupCompanions
{
    public IEnumerable<IPopupCompanion> MakeCompanions(PopupManager manager) =>
        [IslandStatusBar.Template.Copy<IslandStatusBar>(manager.PopupRoot), new PopupScheduler()];
}
