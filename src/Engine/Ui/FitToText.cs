using System.Numerics;

namespace Plumora.Engine;

/// <summary>Gives a rectangle the size of a text, its own or one below.</summary>
public sealed class FitToText : Arranger
{
    public Label Label { get; set; } = null!;
    public bool FitWidth { get; set; } = true;
    public bool FitHeight { get; set; } = true;

    /// <summary>Added to the text's width and height.</summary>
    public Vector2 Margin { get; set; }

    /// <summary>Longer lines break here; 0 never breaks them.</summary>
    public float MaxWidth { get; set; }

    protected internal override void OnCreate() => Label ??= Get<Label>()!;

    protected override int ReadState() =>
        HashCode.Combine(Label.Text, Label.FontSize, Rect.Size, Margin, MaxWidth, FitWidth, FitHeight);

    protected override void Arrange()
    {
        float widest = !FitWidth ? Rect.Width - Margin.X : MaxWidth > 0 ? MaxWidth : float.PositiveInfinity;
        Resize(Label.Measure(widest) + Margin, FitWidth, FitHeight);
    }
}
