using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>Drifts over its cell with the water, fading in and out; all cells keep time, so a stream moves as one.</summary>
public sealed class StreamMark : Component
{
    private const float Seconds = 2.4f;

    private Picture? m_picture;

    /// <summary>From where it comes up to where it goes under, in cells.</summary>
    public Vector2 Way { get; set; }

    /// <summary>How much of its way it is ahead of the others.</summary>
    public float Phase { get; set; }

    protected override void OnFirstRun() => m_picture = Get<Picture>();

    protected override void Tick()
    {
        float t = (float)((World.Time.Time / Seconds + Phase) % 1);
        Transform.LocalPosition = new Vector3(Way * (t - 0.5f), 0);
        if (m_picture != null)
            m_picture.Opacity = 0.9f * MathF.Sin(MathF.PI * t);
    }
}
