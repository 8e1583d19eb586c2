using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Pictures from the social network by their addresses. What nobody has looked at for long goes first when there are too many.</summary>
public sealed class ProfilePictureCache
{
    public const long MAX_CACHE_SIZE = 16_777_216;

    private static readonly TimeSpan s_unseenTime = TimeSpan.FromMinutes(30);

    private readonly Dictionary<string, ProfilePicture> m_cache = [];
    private long m_cacheSize;
    private bool m_shouldCleanCache;

    public int Count => m_cache.Count;

    public ProfilePicture? GetProfilePicture(string address) => m_cache.GetValueOrDefault(address);

    public void AddToCache(ProfilePicture picture, string address)
    {
        if (m_cache.Remove(address, out var replaced))
            m_cacheSize -= replaced.Bytes;
        m_cacheSize += picture.Bytes;
        if (m_cacheSize > MAX_CACHE_SIZE)
        {
            Log.Info("Profile picture cache max size reached");
            m_shouldCleanCache = true;
        }

        m_cache[address] = picture;
    }

    /// <summary>Does nothing unless there were too many since the last time.</summary>
    public void CleanCache(IProfilePictureManager listener)
    {
        if (!m_shouldCleanCache)
            return;
        m_shouldCleanCache = false;
        var longAgo = World.Current.Time.LocalNow - s_unseenTime;
        foreach (var picture in m_cache.Values.OrderBy(static picture => picture.LastAccessed).ToList())
        {
            if (picture.LastAccessed < longAgo || m_cacheSize > MAX_CACHE_SIZE)
                DestroyProfilePicture(picture, listener);
        }
    }

    public void DestroyProfilePicture(ProfilePicture picture, IProfilePictureManager listener)
    {
        if (m_cache.Remove(picture.URL))
            m_cacheSize -= picture.Bytes;
        listener.OnPictureDestroyed(picture);
        picture.Destroy();
    }
}
