using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Grows with a long title, as far as the panel below it allows.</summary>
public sealed class TitleRibbon : Arranger
{
    private const float Ends = 92;
    private const float PanelMargin = 55;

    private float m_usualWidth;
    private Label m_label = null!;

    /// <summary>Set where something else stands beside the title.</summary>
    public float MostWidth { get; set; } = float.PositiveInfinity;

    public static Label AddTo(Picture ribbon, string textId)
    {
        var label = ribbon.Object.AddText("Text", textId, 62).Fill(Ends, 46, Ends, 14);
        label.BestFit = true;
        label.Wrap = false;
        ribbon.Object.Add(new TitleRibbon { m_usualWidth = ribbon.Rect.Width, m_label = label });
        return label;
    }

    private float Widest => Math.Min(MostWidth, (Transform.Parent as UIRect)?.Width - 2 * PanelMargin ?? m_usualWidth);

    protected override int ReadState() => HashCode.Combine(m_label.Text, Widest);

    protected override void Arrange()
    {
        float width = Math.Max(m_usualWidth, Math.Min(m_label.PreferredWidth + 2 * Ends + m_label.OutlineWidth * 2, Widest));
        Resize(new(width, 0), width: true, height: false);
    }
}
