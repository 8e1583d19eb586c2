/*
 * Holds six optional scene objects for the rim light: plain, goo and ice, with a coloured one for
 * each; it has no behaviour.
 */
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

public sealed class HighlightController : Component
{
    public SceneObject? m_rimLightEffect;
    public SceneObject? m_rimLightEffectColored;
    public SceneObject? m_rimLightEffectGoo;
    public SceneObject? m_rimLightEffectGooColored;
    public SceneObject? m_rimLightEffectIce;
    public SceneObject? m_rimLightEffectIceColored;
}
