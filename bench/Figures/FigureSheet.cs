using Plumora.Engine;
using SkiaSharp;

namespace Plumora.Bench;

internal sealed class FigureSheet() : Command("figures", """
    figures <output.png> <rig>                            every skin of a rig, standing, in colour and small
    figures <output.png> <rig> skins <skin+skin> ...      these, each of one skin or of several over one another
    figures <output.png> <rig> <skin> [animation ...]     a strip of each animation: every third frame, or fewer of a long one; up to four are large
    """)
{
    private static readonly SKColor s_backdrop = new(0xF4, 0xDD, 0xAE);

    public override int Run(string[] args)
    {
        if (args.Length < 2)
            return Misused();

        using var world = new World();
        using var brush = new FigureBrush();
        if (FigureLibrary.Get(args[1]) is not { } rig)
            return 1;
        using var face = SKTypeface.FromFile(Path.Combine(world.Content.Root, world.Content.List("fonts", ".ttf")[0]));
        using var image = args switch
        {
            [_, _] => Skins(rig, [.. rig.Skins.Select(skin => skin.Name).Order(StringComparer.Ordinal)], brush, face),
            [_, _, "skins", .. var chosen] => Skins(rig, chosen, brush, face),
            _ => Strips(rig, args[2], args[3..], brush, face),
        };
        PngFile.Write(args[0], image);
        return 0;
    }

    private static Figure Make(FigureData rig, string skin)
    {
        var figure = new SceneObject(skin).Add<Figure>().Load(rig.Name);
        figure.SetSkin(skin.Split('+'));
        return figure;
    }

    private static SKImage Skins(FigureData rig, string[] skins, FigureBrush brush, SKTypeface face)
    {
        const int columns = 7;
        const float cell = 230;
        int rows = (skins.Length + columns - 1) / columns;
        using var surface = SKSurface.Create(new SKImageInfo((int)(columns * cell), (int)(rows * (cell + 50))));
        surface.Canvas.Clear(s_backdrop);
        using var font = new SKFont(face, 14);
        using var ink = new SKPaint { Color = SKColors.Black };
        for (int i = 0; i < skins.Length; i++)
        {
            var figure = Make(rig, skins[i]);
            float x = i % columns * cell, y = i / columns * (cell + 50);
            brush.DrawInto(surface.Canvas, figure, SKRect.Create(x, y, cell, cell));
            brush.DrawInto(surface.Canvas, figure, SKRect.Create(x + cell - 45, y + cell, 40, 40));
            surface.Canvas.DrawText(skins[i], x + 6, y + cell + 40, SKTextAlign.Left, font, ink);
        }

        return surface.Snapshot();
    }

    private static SKImage Strips(FigureData rig, string skin, string[] names, FigureBrush brush, SKTypeface face)
    {
        const int most = 14;
        if (names.Length == 0)
            names = [.. rig.Animations.Select(animation => animation.Name)];
        float cell = names.Length > 4 ? 130 : 220;
        using var surface = SKSurface.Create(new SKImageInfo((int)(cell * most), (int)(names.Length * (cell + 14))));
        surface.Canvas.Clear(s_backdrop);
        using var font = new SKFont(face, 12);
        using var ink = new SKPaint { Color = SKColors.Black };
        for (int row = 0; row < names.Length; row++)
        {
            var figure = Make(rig, skin);
            var bounds = FigureBrush.Measure(figure);
            float scale = Math.Min(cell / 130, cell * 0.65f / bounds.Height);
            var entry = figure.SetAnimation(0, names[row], false);
            float y = row * (cell + 14);
            int stride = Math.Max(3, (int)MathF.Ceiling(entry.Length * 60 / (most - 1)));
            for (int frame = 0; frame < most && !entry.IsEnded; frame++)
            {
                brush.Draw(surface.Canvas, figure, (frame + 0.5f) * cell, y + cell * 0.62f - bounds.MidY * scale, scale);
                for (int step = 0; step < stride; step++)
                    World.Current.Step();
            }

            surface.Canvas.DrawText($"{names[row]} {entry.Length:0.##} s", 4, y + 12, SKTextAlign.Left, font, ink);
            figure.Object.RemoveNow();
        }

        return surface.Snapshot();
    }
}
