using System.Numerics;

namespace Plumora.Engine;

public class GroundTests : IDisposable
{
    private const int Step = 12, Columns = 1152 / Step, Rows = 2048 / Step;
    private const int Opaque = 3;

    private static readonly Sprite s_tile = new("tile", new Vector2(100));
    private static readonly Color s_background = new(0, 0, 1);

    private readonly World m_world = new() { OnFault = (_, fault) => throw fault };
    private readonly DrawList m_list = new() { HoldsSmallMoves = true };
    private readonly PaintList m_paint = new();
    private readonly Random m_random = new(7);

    public GroundTests() => m_world.Screen.Resize(1152, 2048);

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void Much_is_copied_and_the_window_always_looks_as_if_all_had_been_painted()
    {
        var things = Enumerable.Range(1, 40).Select(Make).ToArray();
        var changes = new ChangedAreas();
        var ground = new Ground();
        int[] window = new int[Columns * Rows], copy = new int[Columns * Rows];
        int copied = 0, frames = 0;
        for (; frames < 600; frames++)
        {
            for (int i = 0; i < things.Length; i++)
            {
                // The lowest lie still for long.
                if (m_random.Next(i < 30 ? 2000 : 4) == 0)
                    Move(things[i]);
            }

            m_list.Build(m_world);
            changes.Find(m_list, 1152, 2048);
            ground.Find(m_list, changes, s_background);
            ground.IsPainting = true;
            Paint(changes, ground, window, copy);
            ground.IsPainting = false;
            foreach (var area in ground.NewAreas(changes))
                Fill(area, at => copy[at] = window[at]);
            copied += Paint(changes, ground, window, copy) ? 1 : 0;

            int[] whole = new int[window.Length];
            var all = new ChangedAreas();
            all.Find(m_list, 1152, 2048);
            Paint(all, null, whole, copy);
            Assert.Equal(whole, window);
        }

        Assert.InRange(copied, frames / 2, frames);
    }

    private Transform Make(int number)
    {
        var thing = new SceneObject("Thing " + number);
        if (number % Opaque == 0)
            thing.Add<Cover>().Areas.Add((new Vector2(-0.5f), new Vector2(0.5f)));
        var picture = thing.Add<Picture>();
        picture.Sprite = s_tile;
        picture.Color = new Color(number / 255f, 0, 0);
        Move(thing.Transform);
        return thing.Transform;
    }

    private void Move(Transform thing)
    {
        thing.LocalPosition = new Vector3(m_random.Next(-5, 5), m_random.Next(-9, 9), 0);
        thing.SetScale(1 + m_random.NextSingle() * 3);
    }

    /// <summary>What is seen in a place is a sum over all that was painted there. Answers whether something came from the copy.</summary>
    private bool Paint(ChangedAreas changes, Ground? ground, int[] window, int[] copy)
    {
        bool isCopied = false;
        m_paint.Collect(m_list, changes, s_background, ground);
        foreach (var (_, color, area) in m_paint.ReadShapes())
        {
            int number = (int)MathF.Round(color.R * 255);
            bool isCopy = color == Color.White;
            isCopied |= isCopy;
            Fill(area, at => window[at] = isCopy ? copy[at] : number % Opaque == 0 ? number : HashCode.Combine(window[at], number));
        }

        return isCopied;
    }

    private static void Fill(ClipArea area, Action<int> paint)
    {
        for (int row = 0; row < Rows; row++)
        {
            for (int column = 0; column < Columns; column++)
            {
                var place = new Vector2(column + 0.5f, row + 0.5f) * Step;
                if (place.X > area.Min.X && place.X < area.Max.X && place.Y > area.Min.Y && place.Y < area.Max.Y)
                    paint(row * Columns + column);
            }
        }
    }
}
