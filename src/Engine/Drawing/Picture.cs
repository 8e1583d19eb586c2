using System.Numerics;

namespace Plumora.Engine;

public enum FillDirection
{
    LeftToRight,
    RightToLeft,
    BottomToTop,
    TopToBottom,
    Clockwise,
    CounterClockwise,
}

/// <summary>
/// Shows a sprite: in the interface it fills its rectangle, in the world it has the sprite's own size. A rectangle without a
/// sprite is an area of plain colour.
/// </summary>
public sealed class Picture : Drawable
{
    public Sprite? Sprite { get; set; }

    /// <summary>The part that is shown, 0 to 1, from the side that <see cref="Fill"/> begins at.</summary>
    public float FillAmount { get; set; } = 1;

    public FillDirection Fill { get; set; }
    public bool FlipX { get; set; }
    public bool FlipY { get; set; }

    /// <summary>Keeps the sprite's borders at their size; without borders it makes no difference.</summary>
    public bool IsSliced { get; set; } = true;

    /// <summary>The whole sprite inside the rectangle, centred, instead of stretched.</summary>
    public bool PreserveAspect { get; set; }

    /// <summary>Gives the rectangle the sprite's own size.</summary>
    public void SetNativeSize()
    {
        if (Sprite != null && Transform is UIRect rect)
            rect.Size = Sprite.Size;
    }

    protected internal override void Draw(DrawList list)
    {
    }
}
