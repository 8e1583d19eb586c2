using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Texts and sounds, which all others use.</summary>
public sealed class FrameworkFeature : Feature, IHasManagers
{
    public IEnumerable<Template> Managers => [Template.Of<Localizer>(), Template.Of<AudioManager>()];
}
