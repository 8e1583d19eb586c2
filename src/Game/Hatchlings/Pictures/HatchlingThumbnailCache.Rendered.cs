using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Pictures for who needs one only for a while: no more than two of each hatchling are kept.</summary>
public sealed partial class HatchlingThumbnailCache
{
    private const int MaxItemsPerHatchling = 2;

    private readonly Dictionary<string, Dictionary<string, TextureCacheItem>> m_cache = [];

    public int CacheHits { get; private set; }

    public int CacheMisses { get; private set; }

    public Sprite? GetGeneratedThumbnail(string? hatchlingId, string? outfitId, bool unloadAtlas = false)
    {
        if (string.IsNullOrEmpty(hatchlingId))
            return null;
        string key = string.IsNullOrEmpty(outfitId) ? NoOutfit : outfitId;
        if (!m_cache.TryGetValue(hatchlingId, out var items))
            m_cache[hatchlingId] = items = new(MaxItemsPerHatchling);
        if (items.TryGetValue(key, out var known))
        {
            CacheHits++;
            known.lastAccecssTime = World.Time.UtcNow.Ticks;
            return known.texture;
        }

        CacheMisses++;
        if (Make(hatchlingId + key, hatchlingId, key == NoOutfit ? "" : key) is not { } made)
            return null;
        if (items.Count == MaxItemsPerHatchling)
            items.Remove(items.MinBy(static item => item.Value.lastAccecssTime).Key);
        items[key] = new TextureCacheItem(made) { lastAccecssTime = World.Time.UtcNow.Ticks };
        return made;
    }

    private sealed class TextureCacheItem(Sprite picture)
    {
        public readonly Sprite texture = picture;
        public long lastAccecssTime;
    }
}
