using System.Numerics;
using Plumora.Engine;

namespace Plumora.Bench;

/// <summary>2,000 moving pictures, 200 labels and 30 birds.</summary>
internal static class Crowd
{
    private const int Pictures = 2000, Labels = 200, Figures = 30;

    public static void Build()
    {
        var random = new Random(7);
        Sprite star = Engine.Pictures.Get("pieces/starfruit")!, shell = Engine.Pictures.Get("pieces/shell")!;
        string[] birds = ["pyrra", "thudra", "vexel", "glint", "hulvar"];
        for (int i = 0; i < Pictures; i++)
        {
            var piece = new SceneObject("Piece");
            piece.Transform.SetScale(0.4f);
            piece.Add<Picture>().Sprite = i % 2 == 0 ? star : shell;
            piece.Add(new Drifting(Somewhere(random)));
        }

        for (int i = 0; i < Figures; i++)
        {
            var bird = new SceneObject("Bird");
            bird.Add(new Drifting(Somewhere(random)));
            bird.Add<Figure>().Load("bird", birds[i % birds.Length]).SetAnimation(0, "IDLE", true);
        }

        var canvas = Canvas.Make("Canvas");
        for (int i = 0; i < Labels; i++)
        {
            var holder = new SceneObject("Label", canvas, isRect: true);
            holder.Rect.AnchoredPosition = new Vector2(-500 + i % 10 * 110, -950 + i / 10 * 95);
            var label = holder.Add<Label>();
            label.Text = $"Nr {i}";
            label.FontSize = 40;
            label.OutlineWidth = 3;
        }
    }

    private static Vector3 Somewhere(Random random) =>
        new(random.NextSingle() * 11 - 5.5f, random.NextSingle() * 20 - 10, 0);

    private sealed class Drifting(Vector3 middle) : Component
    {
        protected override void Tick()
        {
            var (sin, cos) = MathF.SinCos(World.Time.Time * 2 + middle.X);
            Transform.LocalPosition = middle + new Vector3(cos, sin, 0) * 0.5f;
        }
    }
}
