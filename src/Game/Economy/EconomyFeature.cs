using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

public sealed class EconomyFeature : Feature, IHasPopupCompanions, IHasScenes
{
    public IEnumerable<(string Name, Action Build)> Scenes => [(RewardsExhibit.SceneName, RewardsExhibit.Build), (RewardWidgetsExhibit.SceneName, RewardWidgetsExhibit.Build)];

    /// <summary>The presenter lies in front of what the others put there.</summary>
    int IPlace<IHasPopupCompanions>.Number => 100;

    public IEnumerable<IPopupCompanion> MakeCompanions(PopupManager manager) =>
        [manager.Object.GetOrAdd<ChestUnboxerSpawner>().Setup(manager.Object), manager.Object.Add<FastForwardController>()];
}
