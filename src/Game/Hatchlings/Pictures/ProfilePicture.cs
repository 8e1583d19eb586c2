using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>A picture from the social network. Screens that show it keep it for themselves, so the cache can let go of it at any time.</summary>
public sealed class ProfilePicture(string id, string url, PixelImage picture)
{
    private Sprite? m_texture = Pictures.FromPixels(url, picture);

    public string Id { get; } = id;

    public string URL { get; } = url;

    public DateTime LastAccessed { get; private set; } = World.Current.Time.LocalNow;

    public long Bytes { get; } = picture.Width * picture.Height * 4L;

    /// <summary>Looking at it is what keeps it from being cleaned away. None once it is destroyed.</summary>
    public Sprite? Texture
    {
        get
        {
            LastAccessed = World.Current.Time.LocalNow;
            return m_texture;
        }
    }

    public void Destroy() => m_texture = null;
}
