/*
 * Holds the pictures for one cell's ground and switches them as GroundLayer asks. Setting
 * GroundType loads matching sprites for face, rim and edge, HasRim shows or hides the last two,
 * and ActivateCornerType adds the rounded corners. Each picture is optional and is skipped when
 * missing.
 */
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>The ground under one cell, with the rim and the board's edge that show where no other ground follows.</summary>
public sealed class GroundTile : Component
{
    public Picture? m_spriteRenderer;
    public Picture? m_rim;
    public Picture? m_edge;
    public SceneObject? m_topLeftCornerDownwardCurveRenderer;
    public SceneObject? m_topLeftCornerUpwardCurveRenderer;
    public SceneObject? m_topRightCornerDownwardRenderer;
    public SceneObject? m_topRightCornerUpwardRenderer;

    private GroundLayer.GroundTileType m_groundTileType;

    public Picture? SpriteRenderer => m_spriteRenderer;

    public GroundLayer.GroundTileType GroundType
    {
        get => m_groundTileType;
        set
        {
            m_groundTileType = value;
            // The type is stored even without game data, but the pictures then keep their old
            // sprites until it is set again.
            if (Match3GameData.Instance is not { } data)
                return;
            if (m_spriteRenderer != null)
                m_spriteRenderer.Sprite = data.GetGroundTileSprite(value);
            if (m_rim != null)
                m_rim.Sprite = data.GetGroundRimSprite(value);
            if (m_edge != null)
                m_edge.Sprite = data.GetGroundEdgeSprite(value);
        }
    }

    /// <summary>Shows the rim and the board's edge.</summary>
    public bool HasRim
    {
        // Hides whole objects and leaves the face alone, so the sprites chosen by GroundType stay
        // in place.
        set
        {
            m_rim?.Object.SetActive(value);
            m_edge?.Object.SetActive(value);
        }
    }

    /// <summary>
    /// Only turns corners on, and several may be on together. None matches no corner and does
    /// nothing.
    /// </summary>
    public void ActivateCornerType(GroundLayer.GroundTileCornerType type) => (type switch
    {
        GroundLayer.GroundTileCornerType.LeftDown => m_topLeftCornerDownwardCurveRenderer,
        GroundLayer.GroundTileCornerType.LeftUp => m_topLeftCornerUpwardCurveRenderer,
        GroundLayer.GroundTileCornerType.RightDown => m_topRightCornerDownwardRenderer,
        GroundLayer.GroundTileCornerType.RightUp => m_topRightCornerUpwardRenderer,
        _ => null,
    })?.SetActive(true);
}
