using Plumora.Engine;

namespace Plumora.Game.Economy;

/// <summary>Comes up at the screen's lower edge while rewards fly to it.</summary>
public sealed class CornerMarker : Component
{
    private float m_home;
    private int m_flights;

    /// <summary>Several can be under way at once; the first one brings the marker, the last one takes it along.</summary>
    public void Expect(float seconds)
    {
        if (m_flights++ > 0)
            return;
        Object.SetActive(true);
        var rect = Rect;
        rect.AnchoredPosition = rect.AnchoredPosition with { Y = m_home - rect.Height };
        Object.MoveAnchoredY(m_home, seconds);
    }

    public void Receive()
    {
        if (--m_flights == 0)
            Object.SetActive(false);
    }

    public void Clear()
    {
        m_flights = 0;
        Object.StopTweens();
        Object.SetActive(false);
    }

    protected override void OnCreate() => m_home = Rect.AnchoredPosition.Y;
}
