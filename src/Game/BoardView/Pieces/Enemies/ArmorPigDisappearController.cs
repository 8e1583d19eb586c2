using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>An armoured enemy leaves other pieces behind while it still wears its shell.</summary>
public sealed class ArmorPigDisappearController : DisappearControllerBase
{
    public Template? m_particlesDeathWithoutBarrel;
    public Template? m_particlesDeathWithBarrel;

    public override void SpawnParticles()
    {
        int armor = m_view!.TileObject switch
        {
            TurtleTileObject turtle => turtle.Armor,
            TurtleFlatTileObject turtle => turtle.Armor,
            _ => 0,
        };
        Spawn(armor < 1 ? m_particlesDeathWithoutBarrel : m_particlesDeathWithBarrel);
    }
}
