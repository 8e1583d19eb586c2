/*
 * Shows ice for a piece that is in ice when the slots are filled and breaks it on damage; other
 * pieces get no OnIceDamaged handler here.
 */
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>The ice around a piece.</summary>
public sealed class IceController : PieceController
{
    public SceneObject? m_ice;
    public Picture? m_iceSprite;
    public Sprite? spriteIceHealth2;
    public Sprite? spriteIceHealth1;
    public Template? m_particlesOnDestroy;

    private int m_health;

    public void OnIceDamaged()
    {
        // Hits after the ice has broken do nothing.
        if (m_health <= 0)
            return;
        PostSound("ice_hit");
        m_health--;
        if (m_health == 1 && m_iceSprite != null)
            m_iceSprite.Sprite = spriteIceHealth1;
        if (m_health > 0)
            return;
        PostSound("ice_destroyed");
        m_ice?.SetActive(false);
        Spawn(m_particlesOnDestroy);
    }

    protected override void FillSlots(TileObjectView view)
    {
        if (!view.IsInIce)
            return;
        m_ice?.SetActive(true);
        if (m_iceSprite != null)
            m_iceSprite.Sprite = spriteIceHealth2;
        // One hit is enough: it takes 1 to 0, hides the ice and spawns the particles.
        m_health = 1;
        view.OnIceDamaged = OnIceDamaged;
    }
}
