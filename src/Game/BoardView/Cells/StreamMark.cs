using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>Drifts over its cell with the water, fading in and out; all cells keep time, so a stream moves as one.</summary>
public sealed class StreamMark : Component
{
    private const float Seconds = 2.4f;

    private Picture? m_picture;

    /// <summary>From where it comes up to where it goes under, in cells.</summary>
    public Vector2 Way { get; set; }

    /// <summary>Half way, seen from the cell's middle.</summary>
    public Vector2 Middle { get; set; }

    /// <summary>How much of its way it is ahead of the others.</summary>
    public float Phase { get; set; }

    /// <summary>Lies on the border to the next cell, and only when there is water too.</summary>
    public bool IsOnward { get; set; }

    protected override void OnFirstRun()
    {
        m_picture = Get<Picture>();
        if (IsOnward && Object.GetAbove<GridTileView>()?.Tile is { } tile)
        {
            var next = LevelManager.Instance?.Grid?.GetTileType(
                tile.X + Math.Sign(Middle.X), tile.Y + Math.Sign(Middle.Y)) ?? GridTile.Type.Inactive;
            Object.SetActive(GridTile.IsWaterOrWaterVortex(next));
        }
    }

    protected override void Tick()
    {
        float t = (float)((World.Time.Time / Seconds + Phase) % 1);
        Transform.LocalPosition = new Vector3(Middle + Way * (t - 0.5f), 0);
        if (m_picture != null)
            m_picture.Opacity = 0.9f * MathF.Sin(MathF.PI * t);
    }
}
