using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>
/// A gem block, or a marble, that matches of its colour charge. It keeps its look until the energy that its last hits sent
/// has arrived.
/// </summary>
public sealed class GemBlockController : PieceController
{
    public Template? m_particlesOnTakeDamage;
    public Template? m_particlesDetonationBeforeDestroy;
    public bool m_isGemblockMarble;

    private int m_health;
    private bool m_damageEffectLaunched;
    private bool m_explosionEffectLaunched;

    public bool IsGemblockMarble => m_isGemblockMarble;

    /// <summary>Called by the energy ball that reaches the block.</summary>
    public void SpawnParticlesOnDestroy()
    {
        if (m_explosionEffectLaunched)
            return;
        m_explosionEffectLaunched = true;
        SpawnHere(m_particlesDetonationBeforeDestroy);
    }

    public void OnDamage(TileObjectView? damagerView, GridViewEventInfo viewEvent)
    {
        m_health--;
        int health = viewEvent.m_tileObjectHealth;
        if (m_isGemblockMarble)
        {
            if (health != 0)
            {
                if (m_health == 1)
                    SpawnParticlesOnTakeDamage();
                return;
            }

            Shake();
            if (m_health != 0)
                FreezeView();
        }
        else if (m_health != health)
        {
            Shake();
            FreezeView();
        }
        else if (m_health == 1)
        {
            SpawnParticlesOnTakeDamage();
        }
        else if (m_health == 0)
        {
            Shake();
        }
    }

    protected override void FillSlots(TileObjectView view)
    {
        // The rules are ahead: they may have hit a new block before it is first seen.
        m_health = view.TileObject!.MaxHealth;
        view.OnDamage = OnDamage;
    }

    private void SpawnParticlesOnTakeDamage()
    {
        if (m_damageEffectLaunched)
            return;
        m_damageEffectLaunched = true;
        SpawnHere(m_particlesOnTakeDamage);
    }

    private void SpawnHere(Template? particles)
    {
        Spawn(particles)?.SetParent(Object);
        Log.Info($"GemBlockController :: particles on {Object.Name}");
    }

    private void FreezeView()
    {
        m_view!.m_disableSpriteUpdate = true;
        m_view.m_disableDamage = m_view.TileObject!.Damage;
    }

    private void Shake()
    {
        if (Get<RumbleController>() is not { } rumble)
            return;
        rumble.StartRumble();
        PostSound("gemblock_charge");
    }
}
