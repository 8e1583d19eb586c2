using System.Numerics;

namespace Plumora.Engine;

/// <summary>
/// Finds pictures by name: "pieces/shell" is the file content/art/pieces/shell.svg, and "pieces/shell+pieces/ice_2" the one
/// with the other over it.
/// </summary>
public static class Pictures
{
    internal const char LayerMark = '+';

    /// <summary>A plain white square of one unit, for areas of one colour.</summary>
    public static Sprite Blank { get; } = new("", Vector2.One);

    /// <summary>The picture of this name, or none when there is no such file.</summary>
    public static Sprite? Get(string? name) => string.IsNullOrEmpty(name) ? null : World.Current.Slot<PictureShelf>().Get(name);

    /// <summary>There is new content: what had no picture so far may have one now.</summary>
    public static void ForgetMissing() => World.Current.Slot<PictureShelf>().ForgetMissing();

    /// <summary>The names of all that were asked for so far.</summary>
    public static IReadOnlyCollection<string> Known => World.Current.Slot<PictureShelf>().Names;

    /// <summary>
    /// Draws what is missing of the pictures and letters below an object, as much as fits into a frame, and answers whether
    /// nothing was. Who calls it frame by frame until then, before something comes into view, spares that a jerk.
    /// </summary>
    public static bool Prepare(SceneObject below) => below.World.Slot<ScreenReader>().Prepare?.Invoke(below) ?? true;

    /// <summary>While the screen is covered: whether nothing was missing when it was drawn last.</summary>
    public static bool AreReady => World.Current is not { Screen.IsCovered: true } world || world.Slot<ScreenReader>().IsReady?.Invoke() != false;

    /// <summary>A picture made from numbers, such as one of the screen.</summary>
    public static Sprite FromPixels(string name, PixelImage pixels, Vector2? size = null) =>
        new(name, size ?? new Vector2(pixels.Width, pixels.Height)) { Pixels = pixels };

    /// <summary>The largest square around the middle of a picture that was made from numbers; any other stays as it is.</summary>
    public static Sprite CutSquare(Sprite sprite) =>
        sprite.Pixels is { } pixels && pixels.Width != pixels.Height ? FromPixels(sprite.Name, pixels.CutSquare()) : sprite;
}
