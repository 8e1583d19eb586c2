using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>Lets a picture glow and fade in turn, for as long as it is seen.</summary>
public sealed class Pulse : Component
{
    private Drawable? m_picture;
    private float m_time;

    public float LeastOpacity { get; set; } = 0.4f;
    public float MostOpacity { get; set; } = 1;
    public float Scale { get; set; } = 1;
    public float Seconds { get; set; } = 1.2f;

    /// <summary>What it shines on: a piece that isn't seen yet doesn't glow either.</summary>
    public Drawable? Under { get; set; }

    protected override void OnEnabled()
    {
        m_picture = Get<Drawable>();
        m_time = 0;
        Show();
    }

    protected override void Tick()
    {
        m_time += World.Time.Delta;
        Show();
    }

    private void Show()
    {
        float wave = 0.5f - 0.5f * MathF.Cos(m_time / Seconds * MathF.Tau);
        Transform.SetScale(1 + (Scale - 1) * wave);
        if (m_picture != null)
            m_picture.Opacity = (LeastOpacity + (MostOpacity - LeastOpacity) * wave) * (Under?.Opacity ?? 1);
    }
}
