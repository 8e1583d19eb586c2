/*
 * Holds the animation, the sound and the flying goal's template for drowning, without behaviour of
 * its own.
 */
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class DrownController : Component
{
    public string m_animDrown = "";
    public string m_soundOnDrown = "";
    public Template? m_flyingLevelGoal;
}
