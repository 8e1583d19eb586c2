/*
 * Holds three lists of animation names for holding, holding in water and the transition there,
 * without behaviour.
 */
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class HoldHeroControllerBase : Component
{
    public string[] m_animHold = [];
    public string[] m_animHoldWater = [];
    public string[] m_animTransitionHoldWater = [];
}
