/*
 * Holds two hint animation names, one of them for water, without behaviour.
 */
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class HintController : Component
{
    public string m_animHint = "";
    public string m_animHintInWater = "";
}
