using System.Diagnostics;
using System.Numerics;
using Plumora.Engine;
using Plumora.Platform;
using SkiaSharp;

namespace Plumora.Bench;

internal sealed class BodiesBench() : Command("bodies", """
    bodies              what ten walkers with bodies and five balls cost in a frame
    bodies FILE.png     where they went in half a minute, seen from above and from the front
    bodies window       shows them; a tapped fruit jumps
    """)
{
    private const int Frames = 1800, WarmUp = 300, Side = 900;
    private const float PixelsPerUnit = Side / 11f;

    public override int Run(string[] args)
    {
        using var world = new World();
        if (args is ["window"])
        {
            using var window = new DesktopWindow(world, "Plumora bench", static () => new Playground(walkers: 10, balls: 5).Dress(), new(576, 1024));
            window.Run();
            return 0;
        }

        var ground = new Playground(walkers: 10, balls: 5);
        if (args.Length > 0)
            Draw(world, ground, args[0]);
        else
            Measure(world, ground);
        return 0;
    }

    private static void Measure(World world, Playground ground)
    {
        var times = new List<double>(Frames);
        long before = 0;
        for (int i = 0; i < WarmUp + Frames; i++)
        {
            if (i == WarmUp)
                before = GC.GetAllocatedBytesForCurrentThread();
            if (i % 120 == 0)
                Kick(ground);
            long start = Stopwatch.GetTimestamp();
            ground.Steer();
            world.Step();
            if (i >= WarmUp)
                times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }

        Console.WriteLine($"bytes a frame {(GC.GetAllocatedBytesForCurrentThread() - before) / Frames}");
        ground.Stones[0].Transform.Position += new Vector3(0.1f, 0, 0);
        long moved = Stopwatch.GetTimestamp();
        WalkMap.Current.Nearest(Vector3.Zero, 1);
        Console.WriteLine($"floor drawn anew in {Stopwatch.GetElapsedTime(moved).TotalMilliseconds:0.00} ms");
        FrameTimes.Print("ten walkers, five balls", times);
    }

    private static void Kick(Playground ground)
    {
        foreach (var ball in ground.Balls)
            ball.Push(new Vector3(1, 4, -1));
    }

    private static void Draw(World world, Playground ground, string path)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Side * 2, Side));
        var canvas = surface.Canvas;
        canvas.Clear(new SKColor(0xFFF4E6D0));
        using var paint = new SKPaint { IsAntialias = true, Color = new SKColor(0xFF9A8470) };
        foreach (var stone in ground.Stones)
        {
            var half = stone.Get<BoxCollider>()!.Size / 2;
            using var outline = new SKPathBuilder();
            outline.AddPoly([Above(stone, -half.X, -half.Z), Above(stone, half.X, -half.Z), Above(stone, half.X, half.Z), Above(stone, -half.X, half.Z)]);
            using var form = outline.Detach();
            canvas.DrawPath(form, paint);
        }

        for (int i = 0; i < Frames; i++)
        {
            if (i % 300 == 299)
                Kick(ground);
            ground.Steer();
            world.Step();
            for (int j = 0; j < ground.Walkers.Count; j++)
                Dot(ground.Walkers[j].Transform.Position, SKColor.FromHsl(j * 36, 80, 45), 2);
            for (int j = 0; j < ground.Balls.Count; j++)
                Dot(ground.Balls[j].Transform.Position, SKColor.FromHsl(j * 70, 30, 30), 1.2f);
        }

        using var image = surface.Snapshot();
        PngFile.Write(path, image);

        void Dot(Vector3 at, SKColor color, float size)
        {
            paint.Color = color;
            canvas.DrawCircle(Flat(at.X, at.Z), size, paint);
            canvas.DrawCircle(Flat(at.X, at.Y - 4) + new SKPoint(Side, 0), size, paint);
        }
    }

    private static SKPoint Above(SceneObject stone, float x, float z)
    {
        var point = stone.Transform.ToWorld(new Vector3(x, 0, z));
        return Flat(point.X, point.Z);
    }

    private static SKPoint Flat(float x, float y) => new(Side / 2f + x * PixelsPerUnit, Side / 2f - y * PixelsPerUnit);
}
