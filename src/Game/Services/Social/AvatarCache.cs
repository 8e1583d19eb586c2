using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>Pictures of the player's friends on the social network.</summary>
public sealed partial class AvatarCache : SceneSingleton<AvatarCache, SingletonPolicyDontDestroy>
{
    public Sprite? GetAvatarTexture(string socialUserId) => null;

    /// <summary>Makes the picture available if it can; ask for it afterwards.</summary>
    public IEnumerator LoadAvatarTexture(string socialUserId)
    {
        yield break;
    }
}
