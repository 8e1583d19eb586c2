using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class LaunchControllerBase : Component
{
    public string[] m_animRun = [];
    public Template? m_buttFire;
    public Template? m_inPlaceLaunchEffect;
    public TileObjectView? m_view;
}
