using Plumora.Engine;

namespace Plumora.Game.Level;

/// <summary>Any number of things side by side in a popup, all of them in sight.</summary>
internal static class FittedLines
{
    /// <summary>Before they were smaller than this, they begin another line.</summary>
    private const float LeastScale = 0.8f;

    /// <summary>Lays out what the box holds and shows by now, in as few lines as will do, and makes the box as high as these.</summary>
    public static void FitLines(this SceneObject box, float width, float gap)
    {
        SceneObject[] things = [.. box.Children.Where(static thing => thing.ActiveSelf)];
        box.SetActive(things.Length > 0);
        if (things.Length == 0)
            return;
        int lineCount = 0;
        float scale;
        SceneObject[][] lines;
        do
        {
            lineCount++;
            lines = [.. things.Chunk((things.Length + lineCount - 1) / lineCount)];
            scale = Math.Min(1, width / lines.Max(line => WidthOf(line, gap)));
        }
        while (scale < LeastScale && lineCount < things.Length);

        float height = things.Max(static thing => thing.Rect.Height) * scale;
        float full = height * lines.Length + gap * (lines.Length - 1);
        box.Sized(width, full);
        for (int i = 0; i < lines.Length; i++)
        {
            float at = -WidthOf(lines[i], gap) / 2;
            foreach (var thing in lines[i])
            {
                thing.Anchor(0.5f, 0.5f).Scaled(scale).At((at + thing.Rect.Width / 2) * scale, (full - height) / 2 - i * (height + gap));
                at += thing.Rect.Width + gap;
            }
        }
    }

    private static float WidthOf(SceneObject[] line, float gap) => line.Sum(static thing => thing.Rect.Width) + gap * (line.Length - 1);
}
