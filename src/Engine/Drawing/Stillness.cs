using System.Numerics;

namespace Plumora.Engine;

/// <summary>
/// Knows since when a drawable has kept its size and place on the screen. What rests is drawn exactly on the pixels; what
/// moves is drawn between them, so that it moves smoothly.
/// </summary>
internal struct Stillness
{
    private const int FramesToSettle = 8;

    private Vector4 m_shape;
    private Vector2 m_place;
    private int m_sizeFrames;
    private int m_placeFrames;

    public readonly bool IsSettled => m_sizeFrames >= FramesToSettle;
    public readonly bool IsResting => m_placeFrames >= 2;

    /// <summary>The camera counts too: when it moves, everything does.</summary>
    public void Update(in Matrix4x4 place, DrawList list)
    {
        if (list.IsRehearsing is { } isResting)
        {
            m_sizeFrames = m_placeFrames = isResting ? FramesToSettle : 0;
            return;
        }

        var shape = new Vector4(place.M11, place.M12, place.M22, list.PixelsPerUnit(place));
        var at = list.ToPixel(place, Vector2.Zero);
        m_sizeFrames = shape == m_shape ? Math.Min(m_sizeFrames + 1, FramesToSettle) : 0;
        m_placeFrames = m_sizeFrames > 0 && at == m_place ? Math.Min(m_placeFrames + 1, FramesToSettle) : 0;
        m_shape = shape;
        m_place = at;
    }
}
