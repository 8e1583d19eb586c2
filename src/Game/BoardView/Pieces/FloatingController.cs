/*
 * Adjusts a piece's picture on each LateTick, according to its tile. In water the main sprite bobs
 * on Perlin noise; in water or a vortex, static, explosive or goo-covered pieces are also drawn
 * smaller. The flags m_isFloating and m_isSmall remember what was changed, so that leaving the
 * water undoes it once.
 */
using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>Lets plain pieces bob on water, and draws heavy ones smaller there.</summary>
public sealed class FloatingController : Component
{
    public float m_floatingAmpl = 0.1f;
    public float m_scaleCoeff = 0.85f;
    public Component? m_animationToDisable;

    private TileObjectView? m_tileObjectView;
    private bool m_isFloating;
    private bool m_isSmall;
    private float m_perlinNoiseT;
    private float m_perlinNoiseOffset;

    public bool IsInWaterOrWaterVortex => IsFloatable && m_tileObjectView!.IsInWaterOrWaterVortexTile;
    public bool IsInWater => IsFloatable && m_tileObjectView!.IsInWaterTile;
    public bool IsScaleDown => m_tileObjectView is { TileObject: { } piece } view && (piece.IsStatic || piece.IsExplosion || view.IsInGoo);

    /// <summary>How large the piece is drawn where it lies.</summary>
    internal float Size => IsInWaterOrWaterVortex && IsScaleDown ? m_scaleCoeff : 1;

    /// <summary>
    /// Anything else counts as dry wherever it lies, since all the water checks pass through here.
    /// </summary>
    private bool IsFloatable => m_tileObjectView?.TileObject is { } piece
        && (piece.IsStatic || piece.IsMatchable || piece.IsExplosion || TileObject.IsMovableBlocker(piece.TileObjectType));

    protected override void OnCreate() => m_tileObjectView = Get<TileObjectView>();

    protected override void OnFirstRun()
    {
        if (m_tileObjectView?.TileObject is not { } piece)
            return;
        if (m_tileObjectView.IsInWaterTile && m_animationToDisable != null)
            m_animationToDisable.Enabled = false;
        // Sets neighbours out of step: a piece at (2, 3) gets 5 and one at (3, 3) gets 6.
        m_perlinNoiseOffset = piece.X + piece.Y;
    }

    protected override void LateTick()
    {
        if (m_tileObjectView is not { } view)
            return;
        if (m_isFloating && !IsInWater)
        {
            m_isFloating = false;
            view.SpriteMain!.Transform.LocalPosition = Vector3.Zero;
        }

        if (IsInWaterOrWaterVortex)
        {
            // Shrinking waits while the grid is awaiting pieces; without a level manager it goes
            // ahead.
            if (IsScaleDown && LevelManager.Instance is not { m_gridView.IsAwaitingPieces: true })
            {
                m_isSmall = true;
                // Sets the scale outright from the view's coefficient: with a coefficient of 1 and
                // the default factor it is 0.85.
                view.Transform.SetScale(view.CurrentLocalScaleCoefficient * m_scaleCoeff);
            }

            // A vortex that isn't a water tile shrinks the piece but doesn't make it bob.
            if (!IsInWater || view.SpriteMain is not { } sprite)
                return;
            m_perlinNoiseT += World.Time.Delta;
            m_isFloating = true;
            float noise = PerlinNoise.At(m_perlinNoiseT + m_perlinNoiseOffset, 0);
            sprite.Transform.LocalPosition = new Vector3(0, noise * m_floatingAmpl, 0);
        }
        else if (m_isSmall)
        {
            m_isSmall = false;
            view.Transform.SetScale(view.CurrentLocalScaleCoefficient);
        }
    }
}
