using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Economy;

/// <summary>Rows of rewards, each in the middle. When one comes or goes, the others slide to their new places.</summary>
public sealed class RewardGrid : Component
{
    private const float Briskness = 12;

    public int Columns { get; set; } = 3;
    public Vector2 CellSize { get; set; }

    /// <summary>A new place at the end; it stands where it belongs from the start.</summary>
    public SceneObject AddCell(Template template)
    {
        var cell = template.Copy(Object).Anchor(0.5f, 1);
        cell.Rect.Size = CellSize;
        int count = Object.Children.Count;
        cell.Rect.AnchoredPosition = PlaceOf(count - 1, count);
        FitHeight();
        return cell;
    }

    protected override void LateTick()
    {
        FitHeight();
        float share = 1 - MathF.Exp(-Briskness * World.Time.Delta);
        var cells = Object.Children;
        for (int i = 0; i < cells.Count; i++)
        {
            var place = PlaceOf(i, cells.Count);
            var rect = cells[i].Rect;
            rect.AnchoredPosition = Vector2.DistanceSquared(rect.AnchoredPosition, place) < 0.25f
                ? place : Vector2.Lerp(rect.AnchoredPosition, place, share);
        }
    }

    private void FitHeight()
    {
        float height = (Object.Children.Count + Columns - 1) / Columns * CellSize.Y;
        if (Rect.Height != height)
            Rect.Size = Rect.Size with { Y = height };
    }

    private Vector2 PlaceOf(int index, int count)
    {
        int row = index / Columns;
        int inRow = Math.Min(Columns, count - row * Columns);
        return new Vector2(index % Columns - (inRow - 1) / 2f, -row - 0.5f) * CellSize;
    }
}
