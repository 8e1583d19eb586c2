/*
 * Holds the names of cheer animations, in and out of water, and of sounds; OnCheer throws unless a
 * subclass overrides it.
 */
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public class CheerController : Component
{
    public string[] m_animCheer = [];
    public string[] m_audioEvents = [];
    public string m_animCheerInWater = "";

    public virtual void OnCheer() => throw new NotImplementedException();
}
