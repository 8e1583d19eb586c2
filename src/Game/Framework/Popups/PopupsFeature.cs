using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Popups come last: what stands around them shows the player.</summary>
public sealed class PopupsFeature : Feature, IHasManagers
{
    int IPlace<IHasManagers>.Number => 50;

    public IEnumerable<Template> Managers => [PopupManager.Template];
}
