using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>A hand that taps on something, over and over.</summary>
public sealed class TutorialPointer : Component
{
    private const float RoundSeconds = 1.15f;
    private const float Reach = 46;

    private Picture m_hand = null!;
    private float m_side = 1;

    public static Template Template { get; } = new("TutorialPointer", static made =>
    {
        made.Sized(0, 0);
        var pointer = made.Add<TutorialPointer>();
        made.AddPicture("Glow", "ui/glow", Color.FromHex("FFE9A8")).Sized(260, 260);
        pointer.m_hand = made.AddPicture("Hand", "icons/hand").Pivot(0.44f, 0.83f).Sized(210, 210);
    }, isRect: true);

    public void Point(bool isFromLeft)
    {
        m_side = isFromLeft ? 1 : -1;
        m_hand.FlipX = !isFromLeft;
    }

    protected override void Tick()
    {
        float round = World.Time.RealTime / RoundSeconds % 1;
        float away = (MathF.Cos(round * MathF.Tau) + 1) / 2;
        m_hand.At(m_side * Reach * away, -Reach * away);
        m_hand.Transform.SetScale(1 + 0.12f * away);
    }
}
