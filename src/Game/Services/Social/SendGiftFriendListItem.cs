using System.Collections;
using Plumora.Engine;

namespace Plumora.Game.Services;

/// <summary>A friend in a list from which some can be chosen.</summary>
public sealed class SendGiftFriendListItem : Component
{
    public required Label m_nameLabel { get; init; }
    public required Switch m_checkbox { get; init; }
    public required Picture m_image { get; init; }

    public string FriendID { get; private set; } = "";
    public string SocialNetworkID { get; private set; } = "";

    public bool Selected
    {
        get => m_checkbox.IsOn;
        set => m_checkbox.IsOn = value;
    }

    public void Setup(string friendId, string name, string socialNetworkId, bool isSelected)
    {
        FriendID = friendId;
        SocialNetworkID = socialNetworkId;
        m_nameLabel.Text = name;
        Selected = isSelected;
        if (friendId.Length > 0)
            StartRoutine(SetSprite(friendId));
    }

    private IEnumerator SetSprite(string friendId)
    {
        if (AvatarCache.Instance is not { } cache)
            yield break;
        yield return cache.LoadAvatarTexture(friendId);
        m_image.Sprite = cache.GetAvatarTexture(friendId) ?? m_image.Sprite;
    }
}
