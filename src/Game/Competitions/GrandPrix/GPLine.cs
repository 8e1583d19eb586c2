using Plumora.Engine;

namespace Plumora.Game.Competitions;

/// <summary>Pebbles that run down the track, so that the carts seem to drive.</summary>
public sealed class GPLine : Component
{
    private const int Pebbles = 14;
    private const float Lowest = -560;
    private const float LineDistance = 84;
    private const float Speed = 260;
    private const float MinHeight = 22, MaxHeight = 58;

    private static readonly Color[] s_colors = [Color.FromHex("CFA566"), Color.FromHex("D8B173"), Color.FromHex("F4DDB0")];

    private readonly List<UIRect> m_lines = [];

    protected override void OnFirstRun()
    {
        for (int i = 0; i < Pebbles; i++)
        {
            // Beside the lanes' middle, where the carts are.
            float x = (i * 5 % 11 - 5) * 76;
            m_lines.Add(Object.AddPicture("Line", "grandPrix/pebble", s_colors[LookRandom.Range(0, s_colors.Length)].WithAlpha(0.7f))
                .At(x, 540 - i * LineDistance).Sized(15, LookRandom.Range(MinHeight, MaxHeight)).Rect);
        }
    }

    protected override void Tick()
    {
        float step = Speed * World.Time.Delta;
        foreach (var line in m_lines)
        {
            line.AnchoredPosition = line.AnchoredPosition with { Y = line.AnchoredPosition.Y - step };
            if (line.AnchoredPosition.Y <= Lowest)
                line.AnchoredPosition = line.AnchoredPosition with { Y = m_lines.Max(static other => other.AnchoredPosition.Y) + LineDistance };
        }
    }
}
