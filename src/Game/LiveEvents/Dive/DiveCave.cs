using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>A shaft of light below the Crystal Cave. Its walls and its water change with the depth, and so does who lives there.</summary>
public sealed class DiveCave : Component
{
    private const float Storey = 1380;

    /// <summary>Where the rock begins, from the middle.</summary>
    public const float InnerEdge = 448;

    /// <summary>What lives farther out has a hollow of its own.</summary>
    private const float Hollows = 700;

    /// <summary>From the hollows beside the way to those that only a wide window shows.</summary>
    private const float FartherOut = 1040;

    private const float WallWidth = 1240;

    /// <summary>To the edge of any window.</summary>
    private const float RockWidth = 3900;

    private static readonly Color[] s_water = [.. new[] { "4FC4C4", "3A93C9", "4A68BE", "5B4BAA", "5A3A86", "43285F" }.Select(Color.FromHex)];

    private static readonly Color[] s_rock = [.. new[] { "F2DDC2", "BFE3E8", "A9B9F2", "B79BE8", "A67CC4", "80609C" }.Select(Color.FromHex)];

    /// <summary>What stands out of the rock in each storey: picture, place from the middle and from its top, size, and its angle.</summary>
    private static readonly (string Art, float X, float Y, float Size, float Angle)[][] s_life =
    [
        [
            ("backgrounds/crystals@F2A541", -500, 380, 190, -70), ("backgrounds/crystals", 505, 690, 220, 74), ("rooms/seaweed", -505, 1090, 230, -24),
            ("backgrounds/crystals@F2A541", 820, 420, 330, 0), ("rooms/coral_pink", -860, 760, 330, 0), ("backgrounds/crystals", -1240, 480, 380, 0), ("rooms/seaweed", 1210, 980, 420, 0), ("rooms/pearl_shell", -1340, 1120, 330, 0),
        ],
        [
            ("rooms/coral_pink", 512, 260, 190, 66), ("dive/ammonite", -520, 640, 150, 0), ("rooms/coral_violet", 510, 1080, 200, 62),
            ("dive/ammonite", 900, 640, 300, 20), ("rooms/coral_violet", -880, 420, 360, 0), ("rooms/amphora", -1230, 960, 330, 24), ("backgrounds/crystals", 1300, 300, 360, 0),
        ],
        [
            ("dive/mushrooms", -508, 300, 180, -58), ("dive/eyes", 512, 720, 120, 0), ("dive/mushrooms", -512, 1130, 170, -62),
            ("dive/mushrooms", 880, 900, 420, 0), ("dive/eyes", -900, 560, 250, 0), ("rooms/diver_helmet", 1250, 460, 360, 8), ("dive/mushrooms", -1280, 1000, 380, 0),
        ],
        [
            ("dive/door", 516, 330, 150, 0), ("backgrounds/crystals@C88AF0", -500, 720, 210, -72), ("dive/eyes", -520, 1120, 110, 0),
            ("dive/door", -880, 640, 380, 0), ("backgrounds/crystals@F08AC8", 900, 1020, 420, 0), ("dive/eyes", 1270, 420, 260, 0), ("dive/ammonite", -1290, 300, 300, 0),
        ],
        [
            ("dive/eyes", -516, 280, 110, 0), ("dive/eyes", 514, 560, 130, 12), ("dive/mushrooms", 508, 1060, 180, 60), ("dive/door", -520, 900, 130, 180),
            ("dive/eyes", 850, 300, 220, -10), ("dive/eyes", 1180, 760, 300, 8), ("dive/eyes", -830, 520, 260, 6), ("dive/mushrooms", -1180, 980, 420, 180), ("dive/door", 860, 1150, 260, 180),
        ],
    ];

    private readonly List<Picture> m_walls = [];

    private SceneObject m_rock = null!;
    private ScrollView m_scroller = null!;

    /// <summary>They swim in front of the light and behind the rock.</summary>
    public SceneObject Fish { get; private init; } = null!;

    /// <summary>Fills the window behind everything.</summary>
    public Picture Water { get; set; } = null!;

    public static DiveCave AddTo(SceneObject content, ScrollView scroller)
    {
        var made = content.AddBox("Cave").Anchor(0.5f, 1).Sized(0, 0);
        for (int i = 0; i < 2; i++)
        {
            made.AddPicture("Light", "dive/light").Pivot(0.5f, 1).At(i * 260 - 130, 40).Sized(1300, 2500 - i * 600).Object
                .Add(new Sway { Degrees = 2.2f, Seconds = 9 + i * 4, Phase = i * 0.4f });
        }

        var fish = made.AddBox("Fish").Sized(0, 0);
        var cave = made.Add(new DiveCave { Fish = fish, m_rock = made.AddBox("Rock").Sized(0, 0), m_scroller = scroller });
        scroller.Scrolled += cave.ShowDepth;
        return cave;
    }

    /// <summary>As deep as the way leads.</summary>
    public void Fill(float height)
    {
        m_rock.DestroyAllChildren(immediately: true);
        m_walls.Clear();
        for (int storey = 0; storey * Storey < height; storey++)
        {
            AddWall(storey, -1);
            AddWall(storey, 1);
            float top = storey * Storey, room = height - 300 - top;
            foreach (var (art, x, y, size, angle) in s_life[storey % s_life.Length].Where(life => life.Y <= room))
                AddLife(art, x, -top - y, size, angle);
            // Neighbours of another storey, or everybody would live there twice.
            foreach (var (art, x, y, size, angle) in s_life[(storey + 1) % s_life.Length].Where(life => life.Y <= room && MathF.Abs(life.X) > Hollows))
                AddLife(art, x + MathF.Sign(x) * FartherOut, -top - y, size, angle);
        }

        ShowDepth();
    }

    private void AddLife(string art, float x, float y, float size, float angle)
    {
        if (MathF.Abs(x) > Hollows)
            m_rock.AddPicture("Hollow", "dive/hollow").Sized(size * 1.5f, size * 1.4f).At(x, y);
        var life = m_rock.AddPicture("Life", art).Sized(size, size).At(x, y);
        life.PreserveAspect = true;
        life.Object.Transform.LocalAngle = angle;
        life.Object.Add(new Sway { Degrees = 2, Seconds = 4.5f, Phase = (size - y) % 97 / 97 });
    }

    private void AddWall(int storey, int side)
    {
        // The wall's soft outer edge lies on the rock behind it.
        Add("Rock", "dive/rock", InnerEdge + WallWidth - 20, RockWidth);
        Add("Wall", "dive/wall", InnerEdge, WallWidth);

        void Add(string name, string art, float from, float width)
        {
            // The drawings go on a little beyond their storey at both ends, or a line would show between two.
            var part = m_rock.AddPicture(name, art).Pivot(1, 1).At(side * from, -storey * Storey + 6).Sized(width, Storey + 12);
            part.Object.Transform.LocalScale = new Vector3(-side, 1, 1);
            m_walls.Add(part);
        }
    }

    /// <summary>All at once: a light of its own for each storey would show where they meet.</summary>
    private void ShowDepth()
    {
        float depth = m_scroller.Offset / Storey;
        Water?.Color = At(s_water, depth);
        var rock = At(s_rock, depth);
        m_walls.ForEach(wall => wall.Color = rock);
    }

    private static Color At(Color[] colors, float depth)
    {
        int above = Math.Clamp((int)depth, 0, colors.Length - 1);
        return Color.Lerp(colors[above], colors[Math.Min(above + 1, colors.Length - 1)], Math.Clamp(depth - above, 0, 1));
    }
}
