/*
 * Holds the names of two charging animations, one for water; it has no behaviour.
 */
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class HeroInteractionController : Component
{
    public string m_animCharging = "";
    public string m_animChargingWater = "";
}
