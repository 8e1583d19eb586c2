namespace Plumora.Engine;

public enum BlendMode
{
    Normal,
    Additive,

    /// <summary>Takes away what was drawn before: a hole in the dark veil that a camera's picture shows.</summary>
    Cut,
}

/// <summary>A component that is seen: it adds its shapes to the frame's list and knows nothing of the renderer.</summary>
public abstract class Drawable : Component
{
    public Color Color { get; set; } = Color.White;

    /// <summary>Own opacity, times that of every opacity group above.</summary>
    public float Opacity
    {
        get => Color.A;
        set => Color = Color with { A = value };
    }

    /// <summary>A grey copy of the picture, for what can't be used now.</summary>
    public bool IsGrey { get; set; }

    public BlendMode Blend { get; set; }

    /// <summary>Local units for one interface unit: 1 in the interface, a hundredth in the world.</summary>
    public float UnitScale => Transform is UIRect ? 1 : 1 / GameScreen.UnitsPerWorldUnit;

    /// <summary>What was drawn last, where small moves are left out.</summary>
    internal HeldShape? Held { get; set; }

    /// <summary>Adds what is to be seen. Color and opacity of the groups above are applied by the list.</summary>
    protected internal abstract void Draw(DrawList list);
}
