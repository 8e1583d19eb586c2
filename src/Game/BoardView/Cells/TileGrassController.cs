using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>Grass shoots up and then waves; its tufts differ from cell to cell.</summary>
public sealed class TileGrassController : Component
{
    public Picture? m_topLayer;
    public List<Sprite> m_topLayerSprites = [];
    public Animator? m_anim;

    protected override void OnFirstRun()
    {
        if (m_topLayer != null && m_topLayerSprites.Count > 0)
            m_topLayer.Sprite = m_topLayerSprites[LookRandom.Next(m_topLayerSprites.Count)];
        m_anim?.SetTrigger("InitGrassVFX");
        m_anim?.ShowAtOnce();
    }
}
