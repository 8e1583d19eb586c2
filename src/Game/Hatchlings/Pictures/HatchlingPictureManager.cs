using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>Pictures of hatchlings in their outfits.</summary>
public sealed partial class HatchlingPictureManager : SceneSingleton<HatchlingPictureManager, SingletonPolicyDontDestroy>
{
    /// <summary>The hatchling with this number, counted from 1 over all rooms.</summary>
    public string GetHatchlingId(int hatchlingNumber) => "";

    /// <summary>Calls back with the seed and its picture, if there is one.</summary>
    public void GetProfilePicture(string avatarSeed, Action<string, Sprite?> callback, bool large) => callback(avatarSeed, null);

    /// <summary>Calls back at once with the hatchling and its picture, if there is one.</summary>
    public void GetHatchlingPicture(string hatchlingId, string? outfitId, Action<string, Sprite?> callback, bool unloadAtlas = false) =>
        callback(hatchlingId, HatchlingThumbnailCache.Instance?.GetThumbnail(hatchlingId, outfitId, unloadAtlas));
}
