using Plumora.Engine;

namespace Plumora.Game.Level;

/// <summary>How a row of things that could be lost lies in its list.</summary>
internal static class LossList
{
    /// <summary>What fits stands in the middle; more can be pushed along.</summary>
    public static void FitRow(this ScrollView list, LineLayout row)
    {
        var things = row.Object.Children;
        float width = things.Sum(static thing => thing.Rect.Width) + row.Spacing.X * Math.Max(0, things.Count - 1) + row.Padding.X + row.Padding.Z;
        bool fits = width <= list.Rect.Width;
        list.Interactable = !fits;
        row.FitWidth = !fits;
        if (fits)
            list.Content.Sized(list.Rect.Width, list.Rect.Height);
        list.JumpToOffset(0);
    }
}
