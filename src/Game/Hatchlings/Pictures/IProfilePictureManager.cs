using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Finds the picture that a player shows to others.</summary>
public interface IProfilePictureManager
{
    /// <summary>Calls back once with the user and the picture, if there is one.</summary>
    void GetProfilePicture(string userId, Action<string, Sprite?> callback, bool large);

    void OnPictureDestroyed(ProfilePicture picture);
}
