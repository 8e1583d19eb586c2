using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class IceController : Component
{
    public SceneObject? m_ice;
    public Picture? m_iceSprite;
    public Sprite? spriteIceHealth2;
    public Sprite? spriteIceHealth1;
    public Template? m_particlesOnDestroy;
}
