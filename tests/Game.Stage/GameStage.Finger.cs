using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game;

public sealed partial class GameStage
{
    public void Tap(UIRect widget) => Tap(widget.ToWorld(new Vector3((widget.Min + widget.Max) / 2, 0)));

    public void Tap(Vector3 place)
    {
        Point(place, true);
        Point(place, false);
    }

    /// <summary>Puts the finger there, or holds it above, for a frame.</summary>
    public void Point(Vector3 place, bool isDown)
    {
        World.Input.SetPointer(Pixels(place), isDown);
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
    public Vector2 Pixels(Vector3 place)
    {
        var pixels = Camera.Main.WorldToScreen(place);
        return new Vector2(pixels.X, pixels.Y);
    }
}
