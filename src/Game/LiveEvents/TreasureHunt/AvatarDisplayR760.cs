/*
 * Shows a player's picture on a plain square, taken from the hatchling pictures by seed or from
 * the social network by user id. AddTo builds the objects and sets m_profilePicture, which the
 * other methods need. SetAvatar chooses the source, and both answers pass through ShowIfThere.
 */
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.LiveEvents;

/// <summary>The player's own picture, plain: without the frame that others see.</summary>
public sealed class AvatarDisplayR760 : Component
{
    public Picture m_profilePicture = null!;

    /// <summary>Shown while one from the social network is on its way.</summary>
    public Sprite? m_defaultPicture;

    public static AvatarDisplayR760 AddTo(SceneObject parent, string name, float size)
    {
        var made = parent.AddPicture(name, "avatars/background", Color.FromHex("A9DDD2")).Sized(size, size).Object;
        var display = made.Add(new AvatarDisplayR760 { m_defaultPicture = Pictures.Get("icons/hatchling") });
        // The margin is a ninth of the size on each side: at 180 it is 20, which leaves 140 for
        // the picture.
        display.m_profilePicture = made.AddPicture("Picture", "icons/hatchling").Fill(size / 9, size / 9, size / 9, size / 9);
        display.m_profilePicture.PreserveAspect = true;
        return display;
    }

    /// <summary>Somebody without either keeps the picture that is there.</summary>
    public void SetAvatar(int avatarSeed, string? socialUserId, Action? handler = null)
    {
        if (avatarSeed != 0)
        {
            HatchlingPictureManager.Instance?.GetProfilePicture(avatarSeed.ToString(CultureInfo.InvariantCulture), (_, picture) => ShowIfThere(picture), large: true);
            // With a seed the handler runs without waiting for the picture's callback. In the
            // social branch it runs inside that callback, and with neither source it isn't called.
            handler?.Invoke();
        }
        else if (!string.IsNullOrEmpty(socialUserId) && FacebookPictureManager.Instance is { } pictures)
        {
            m_profilePicture.Sprite = m_defaultPicture;
            pictures.GetProfilePicture(socialUserId, (_, picture) =>
            {
                ShowIfThere(picture);
                handler?.Invoke();
            }, large: true);
        }
    }

    public void SetProfilePicture(Sprite picture) => m_profilePicture.Sprite = picture;

    private void ShowIfThere(Sprite? picture)
    {
        // The answer may bring no picture or come after this component is gone; what is shown then
        // stays.
        if (picture != null && IsAlive)
            SetProfilePicture(picture);
    }
}
