using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class MushroomController : Component
{
    public Template? m_particlesOnSpawn;
    public Template? m_particlesOnActivate;
    public Template? m_particlesOnDeactivate;
    public Template? m_particlesOnDestroyActive;
    public Template? m_particlesOnDestroyInactive;
}
