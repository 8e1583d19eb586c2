using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class TileGrassController : Component
{
    public Picture? m_topLayer;
    public List<Sprite> m_topLayerSprites = [];
    public Animator? m_anim;
}
