using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Services;

namespace Plumora.Game.Hatchlings;

/// <summary>Who the player is to others. Hatchlings are numbered as the player's configuration has them, so this comes behind it.</summary>
public sealed class ProfileFeature : Feature, IHasManagers, IHasProfilePanel
{
    int IPlace<IHasManagers>.Number => 45;

    public IEnumerable<Template> Managers =>
    [
        Template.Of<HatchlingPictureManager>(), Template.Of<HatchlingSeedManager>(), Template.Of<HatchlingNameManager>(), Template.Of<FacebookPictureManager>(),
        Template.Of<AvatarCache>(),
    ];

    public IProfilePanel AddTo(SceneObject settings) => ProfileSelection.AddTo(settings);
}
