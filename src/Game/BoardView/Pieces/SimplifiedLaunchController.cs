using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class SimplifiedLaunchController : Component
{
    public List<SceneObject> m_sprites = [];
    public Template? m_buttFire;
    public TileObjectView? m_view;
}
