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
    private readonly ChangedAreas m_changes = new();
    private readonly Ground m_ground = new();
    private readonly int[] m_shown = new int[Columns * Rows];
    private readonly int[] m_copy = new int[Columns * Rows];

    public GroundTests() => m_world.Screen.Resize(1152, 2048);

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void Much_is_copied_and_the_window_always_looks_as_if_all_had_been_painted()
    {
        var things = Enumerable.Range(1, 40).Select(Make).ToArray();
        int copied = 0, frames = 0;
        for (; frames < 600; frames++)
        {
            for (int i = 0; i < things.Length; i++)
            {
                // The lowest lie still for long.
                if (m_random.Next(i < 30 ? 2000 : 4) == 0)
                    Move(things[i]);
            }

            copied += ShowFrame() ? 1 : 0;
        }

        Assert.InRange(copied, frames / 2, frames);
    }

    [Fact]
    public void What_was_covered_leaves_nothing_behind_when_its_cover_goes_with_it()
    {
        var (shell, hidden, cover) = (Make(1), Make(2), Make(Opaque));
        Put(shell, 1.64f, 1.62f, 0.2f);
        // A little of it is seen at the left, so it is painted.
        Put(hidden, -0.3f, 0, 2.6f);
        Tremble(0, 0, 3);
        hidden.Object.SetActive(false);
        Tremble(1.34f, 1.06f, 1);

        void Tremble(float x, float y, float size)
        {
            for (int frame = 0; frame < 20; frame++)
            {
                Put(cover, x + frame % 2 * 0.02f, y, size);
                ShowFrame();
            }
        }

        static void Put(Transform thing, float x, float y, float size)
        {
            thing.LocalPosition = new Vector3(x, y, 0);
            thing.SetScale(size);
        }
    }

    /// <summary>Paints what has changed as the window does. Answers whether something came from the copy.</summary>
    private bool ShowFrame()
    {
        m_list.Build(m_world);
        m_changes.Find(m_list, 1152, 2048);
        m_ground.Find(m_list, m_changes, s_background);
        m_ground.IsPainting = true;
        Paint(m_changes, m_ground, m_shown);
        m_ground.IsPainting = false;
        foreach (var area in m_ground.NewAreas(m_changes))
            Fill(area, at => m_copy[at] = m_shown[at]);
        bool isCopied = Paint(m_changes, m_ground, m_shown);

        int[] whole = new int[m_shown.Length];
        var all = new ChangedAreas();
        all.Find(m_list, 1152, 2048);
        Paint(all, null, whole);
        Assert.Equal(whole, m_shown);
        return isCopied;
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
    private bool Paint(ChangedAreas changes, Ground? ground, int[] window)
    {
        bool isCopied = false;
        m_paint.Collect(m_list, changes, s_background, ground);
        foreach (var (_, color, area) in m_paint.ReadShapes())
        {
            int number = (int)MathF.Round(color.R * 255);
            bool isCopy = color == Color.White;
            isCopied |= isCopy;
            Fill(area, at => window[at] = isCopy ? m_copy[at] : number % Opaque == 0 ? number : HashCode.Combine(window[at], number));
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
