using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class GemBlockController : Component
{
    public Template? m_particlesOnTakeDamage;
    public Template? m_particlesDetonationBeforeDestroy;
    public bool m_isGemblockMarble;

    public void SpawnParticlesOnDestroy() => throw new NotImplementedException();
}
