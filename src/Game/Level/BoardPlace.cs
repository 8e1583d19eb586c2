using System.Numerics;
using Plumora.Engine;
using Plumora.Game.BoardView;

namespace Plumora.Game.Level;

/// <summary>
/// Shows the board as large as the game area allows, between the strip above it and the row for boosters at the lower edge.
/// Lengths are interface units.
/// </summary>
public sealed class BoardPlace : Component
{
    private const float WidthShare = 0.95f;

    /// <summary>As a part of the area's width.</summary>
    private const float LargestCell = 140f / 1152;

    /// <summary>Cells that the ground's rim adds to both measures.</summary>
    private const float Rim = 0.32f;

    /// <summary>Cells that the ground's edge takes up below the board, or the pond for rescued fish.</summary>
    private const float EdgeHeight = 0.18f, PondHeight = 2;

    private GridView m_gridView = null!;

    protected override void OnFirstRun()
    {
        m_gridView = Get<GridView>()!;
        World.Screen.Resized += Fit;
        Fit();
    }

    protected override void OnDestroyed()
    {
        World.Screen.Resized -= Fit;
        World.Screen.Zoom = 1;
    }

    private void Fit()
    {
        var screen = World.Screen;
        var area = screen.Units;
        float strip = GameHUD.HeightIn(area);
        float boosters = BoosterRow.HeightIn(area);
        float below = m_gridView.m_rescuePond is { ActiveSelf: true } ? PondHeight : EdgeHeight;
        float rows = m_gridView.Height + Rim + below;
        float cell = Math.Min(area.X * WidthShare / (m_gridView.Width + Rim), (area.Y - strip - boosters) / rows);
        cell = WholePixels(Math.Min(cell, area.X * LargestCell));
        screen.Zoom = cell / GameScreen.UnitsPerWorldUnit;

        float middle = Math.Max((area.Y - strip) / 2, boosters + rows * cell / 2) + (below / 2 + m_gridView.HalfCellDown) * cell;
        Object.Parent!.Transform.LocalPosition = new Vector3(0, WholePixels(middle - area.Y / 2) * screen.WorldPerUnit, 0);
    }

    /// <summary>Cells of uneven width would show as seams.</summary>
    private float WholePixels(float units) => MathF.Floor(units * World.Screen.PixelsPerUnit) / World.Screen.PixelsPerUnit;
}
