using System.Globalization;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Level;

namespace Plumora.Bench;

/// <summary>Taps, swipes and presses keys as a player would who knows what they want.</summary>
internal sealed class FilmHand(World world, Action step)
{
    private const int FramesOfSwipe = 5;

    public void Do(string what)
    {
        if (what == "up")
            Point(world.Input.PointerPosition, false);
        else if (what.Split('>', '=') is [var from, var to])
            Swipe(Find(from), Find(to), isLettingGo: what.Contains('>'));
        else if (what[0] == '@')
            Swipe(Find(what), Find(what), isLettingGo: true);
        else
            Press(what);
    }

    /// <summary>Where something is on the screen that stands over the column and row, which may lie between cells.</summary>
    public static Vector2 FindCell(float column, float row)
    {
        var board = LevelManager.Instance!.m_gridView;
        var place = Camera.Main.WorldToScreen(board.GetTilePosition(0, 0, 0) + new Vector3(column, row, 0));
        return new Vector2(place.X, place.Y);
    }

    private Vector2 Find(string place)
    {
        float[] at = [.. place.TrimStart('@').Split(',').Select(static number => float.Parse(number, CultureInfo.InvariantCulture))];
        return place[0] == '@' ? new Vector2(at[0], world.Screen.WindowSize.Y - at[1]) - world.Screen.AreaOrigin : FindCell(at[0], at[1]);
    }

    private void Swipe(Vector2 from, Vector2 to, bool isLettingGo)
    {
        for (int i = 0; i <= FramesOfSwipe; i++)
            Point(Vector2.Lerp(from, to, i / (float)FramesOfSwipe), true);
        if (isLettingGo)
            Point(to, false);
    }

    private void Point(Vector2 place, bool isDown)
    {
        world.Input.SetPointer(place, isDown);
        step();
    }

    private void Press(string key)
    {
        foreach (bool isDown in (bool[])[true, false])
        {
            world.Input.SetKey(key, isDown);
            step();
        }
    }
}
