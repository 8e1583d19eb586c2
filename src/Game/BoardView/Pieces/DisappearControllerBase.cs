/*
 * Holds the animation name, templates and view for a piece's exit; OnDisappear and SpawnParticles
 * throw here, so a subclass has to override each before it is called.
 */
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public class DisappearControllerBase : Component
{
    public string m_animDisappear = "";
    public Template? m_particles;
    public Template? m_flyingLevelGoal;
    public TileObjectView? m_view;

    public virtual void OnDisappear(Action? onInGridAnimationFinished, Action? onAnimationFinished) => throw new NotImplementedException();
    public virtual void SpawnParticles() => throw new NotImplementedException();
}
