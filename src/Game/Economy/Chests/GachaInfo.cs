using Plumora.Engine;

namespace Plumora.Game.Economy;

/// <summary>What belongs to one kind of chest in its description.</summary>
public sealed record GachaInfo(SceneObject m_title, SceneObject m_chest, SceneObject m_content)
{
    public void Show(bool isShown)
    {
        m_title.SetActive(isShown);
        m_chest.SetActive(isShown);
        m_content.SetActive(isShown);
    }
}
