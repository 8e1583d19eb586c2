using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>Pictures that people show on the social network.</summary>
public sealed partial class FacebookPictureManager : SceneSingleton<FacebookPictureManager, SingletonPolicyDontDestroy>
{
    /// <summary>Calls back once with the user and the picture, if there is one.</summary>
    public void GetProfilePicture(string socialUserId, Action<string, Sprite?> callback, bool large) => callback(socialUserId, null);
}
