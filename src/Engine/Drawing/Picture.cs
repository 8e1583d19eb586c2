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
    private Stillness m_stillness;

    public Sprite? Sprite { get; set; }

    /// <summary>The part that is shown, 0 to 1, from the side that <see cref="Fill"/> begins at.</summary>
    public float FillAmount { get; set; } = 1;

    public FillDirection Fill { get; set; }
    public bool FlipX { get; set; }
    public bool FlipY { get; set; }

    /// <summary>How far a sprite that repeats has run to the left and down, in copies: water flows.</summary>
    public Vector2 Scroll { get; set; }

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
        var rect = Transform as UIRect;
        if (FillAmount <= 0 || Sprite == null && rect == null)
            return;
        var sprite = Sprite ?? Pictures.Blank;
        Vector2 min, size;
        var place = Transform.WorldMatrix;
        if (rect != null)
        {
            size = rect.Size;
            min = -rect.Pivot * size;
            if (PreserveAspect && Sprite != null)
            {
                var fitting = sprite.Size * Math.Min(size.X / sprite.Size.X, size.Y / sprite.Size.Y);
                min += (size - fitting) / 2;
                size = fitting;
            }
        }
        else
        {
            size = sprite.Size;
            min = -sprite.Pivot * size;
            Shrink(ref place, UnitScale);
        }

        if (size.X <= 0 || size.Y <= 0)
            return;
        m_stillness.Update(place, list);
        if (list.Misses(place, min, size))
            return;
        if (m_stillness.IsResting)
            list.Align(ref place, min);

        bool isSliced = IsSliced && sprite.Border != Vector4.Zero;
        var stretch = isSliced ? Vector2.One : size / sprite.Size;
        if (sprite.IsRepeated)
            stretch = new Vector2(1, sprite.IsTile ? 1 : stretch.Y);
        float scale = list.PixelsPerUnit(place) * (Sprite == null ? 1 : DrawList.Detail(stretch));
        var image = list.Find(sprite, scale, IsGrey, m_stillness.IsSettled);
        uint color = list.ToVertexColor(Color, Blend);
        var shape = new PictureShape(image, sprite, min, size, FlipX, FlipY);
        if (sprite.IsRepeated)
            shape.AddRepeated(list, place, color, Scroll);
        else if (FillAmount >= 1)
            shape.AddWhole(list, place, color, isSliced);
        else if (Fill < FillDirection.Clockwise)
            shape.AddCut(list, place, color, isSliced, Fill, FillAmount);
        else
            shape.AddPie(list, place, color, FillAmount, Fill == FillDirection.Clockwise);
    }

    private static void Shrink(ref Matrix4x4 place, float scale)
    {
        place.M11 *= scale;
        place.M12 *= scale;
        place.M13 *= scale;
        place.M21 *= scale;
        place.M22 *= scale;
        place.M23 *= scale;
    }
}
