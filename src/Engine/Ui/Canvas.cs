using System.Numerics;

namespace Plumora.Engine;

/// <summary>
/// Root of an interface: as large as the game area in units and standing in the world, centred, at a hundredth of its size,
/// so that the place of a widget is a place that a flying piece can go to.
/// </summary>
public sealed class Canvas : Component
{
    /// <summary>
    /// 0 shows as many units across as the design has, 1 as many upright, and between them something of both. Without it the
    /// canvas has at least as many either way.
    /// </summary>
    public float? Match
    {
        get;
        set
        {
            field = value;
            if (m_isCreated)
                Fit();
        }
    }

    /// <summary>A canvas of its own at the top of the active scene.</summary>
    public static SceneObject Make(string name)
    {
        var made = new SceneObject(name, null, isRect: true);
        made.Add<Canvas>();
        return made;
    }

    protected internal override void OnCreate()
    {
        World.Slot<PointerRouter>();
        World.Slot<LayoutRunner>();
        World.Screen.Resized += Fit;
        Fit();
    }

    protected internal override void OnDestroyed() => World.Screen.Resized -= Fit;

    private void Fit()
    {
        Rect.AnchorMin = Rect.AnchorMax = Rect.Pivot = new Vector2(0.5f);
        var screen = World.Screen;
        var growth = screen.Units / new Vector2(GameScreen.DesignWidth, GameScreen.DesignHeight);
        float scale = Match is { } match ? MathF.Pow(growth.X, 1 - match) * MathF.Pow(growth.Y, match) : 1;
        Rect.Size = screen.Units / scale;
        Rect.SetScale(screen.WorldPerUnit * scale);
    }
}
