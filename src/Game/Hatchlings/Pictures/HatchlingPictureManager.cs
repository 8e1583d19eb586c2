using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>Pictures of hatchlings in their outfits.</summary>
public sealed partial class HatchlingPictureManager : SceneSingleton<HatchlingPictureManager, SingletonPolicyDontDestroy>
{
    /// <summary>Calls back with the seed and its picture, if there is one.</summary>
    public void GetProfilePicture(string avatarSeed, Action<string, Sprite?> callback, bool large) => callback(avatarSeed, null);
}
