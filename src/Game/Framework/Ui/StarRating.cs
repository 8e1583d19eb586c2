using Plumora.Engine;

namespace Plumora.Game.Framework;

public sealed class StarRating : Component
{
    public SceneObject[] m_starItems = [];

    public void SetRating(int stars)
    {
        for (int i = 0; i < m_starItems.Length; i++)
            m_starItems[i].SetActive(i < stars);
    }
}
