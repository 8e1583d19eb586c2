using System.Collections;
using Plumora.Engine;
using Plumora.Game.Services;

namespace Plumora.Game.Hatchlings;

/// <summary>The picture of a friend on the social network, once it is there.</summary>
public sealed class AvatarIcon : Component
{
    public SceneObject? m_enableWhenReady;

    private string m_userId = "";

    public string UserId
    {
        get => m_userId;
        set
        {
            m_userId = value;
            // Hosted by the cache, so that it goes on while the icon is hidden.
            if (AvatarCache.Instance is { } cache)
                cache.StartRoutine(Load(cache, value));
        }
    }

    private IEnumerator Load(AvatarCache cache, string userId)
    {
        yield return cache.LoadAvatarTexture(userId);
        if (IsAlive && m_userId == userId && cache.GetAvatarTexture(userId) is { } picture)
            Show(picture);
    }

    private void Show(Sprite picture)
    {
        Get<Picture>()?.Sprite = Pictures.CutSquare(picture);
        m_enableWhenReady?.SetActive(true);
    }
}
