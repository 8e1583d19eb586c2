using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>Shows where a friend is.</summary>
public sealed class MapFriendIcon : Component
{
    public Picture m_image = null!;

    public Sprite? Icon
    {
        set => m_image.Sprite = value;
    }
}
