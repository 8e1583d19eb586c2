using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game;

public sealed partial class GameStage
{
    public void Tap(UIRect widget) => TapScreen(Pixels(widget.ToWorld(new Vector3((widget.Min + widget.Max) / 2, 0)), Camera.Interface));

    public void Tap(Vector3 place) => TapScreen(Pixels(place));

    public void TapScreen(Vector2 pixels)
    {
        PointScreen(pixels, true);
        PointScreen(pixels, false);
    }

    /// <summary>Puts the finger there, or holds it above, for a frame.</summary>
    public void Point(Vector3 place, bool isDown) => PointScreen(Pixels(place), isDown);

    public void PointScreen(Vector2 pixels, bool isDown)
    {
        World.Input.SetPointer(pixels, isDown);
        World.Step();
    }

    public void PressBack() => PressKey("Escape");

    public void PressKey(string key)
    {
        World.Input.SetKey(key, true);
        World.Step();
        World.Input.SetKey(key, false);
        World.Step();
    }

    /// <summary>Where on the screen a place of the world is seen.</summary>
    public Vector2 Pixels(Vector3 place, Camera? seenBy = null)
    {
        var pixels = (seenBy ?? Camera.Main).WorldToScreen(place);
        return new Vector2(pixels.X, pixels.Y);
    }
}
