/*
 * Carries the data for a hero's death, animation names, a sound event, particles and the view,
 * without behaviour of its own.
 */
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class DeathHeroController : Component
{
    public string[] m_animDeathObstacle = [];
    public string m_audioEventOnHeroDeath = "";
    public Template? m_particles;
    public TileObjectView? m_view;
}
