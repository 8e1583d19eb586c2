namespace Plumora.Game.Island;

/// <summary>One thing of a room's scenery, as its file in content/rooms describes it.</summary>
public class RoomThing
{
    /// <summary>By which an animator finds it.</summary>
    public string? Name { get; set; }

    /// <summary>Until an animator shows it.</summary>
    public bool Hidden { get; set; }

    /// <summary>A picture of art/rooms, or with a folder before it one of another.</summary>
    public string? Art { get; set; }

    /// <summary>An effect that never ends, such as smoke.</summary>
    public string? Effect { get; set; }

    /// <summary>World units: x and z on the floor, or x, y and z. For a part: x and y beside the thing that it belongs to.</summary>
    public float[] At { get; set; } = [0, 0];

    public float Scale { get; set; } = 1;

    /// <summary>World units, for what is stretched or repeated; 0 keeps the picture's own size.</summary>
    public float[] Size { get; set; } = [0, 0];

    public bool Flipped { get; set; }

    /// <summary>Degrees to the left.</summary>
    public float Turned { get; set; }

    public string? Tint { get; set; }
    public float Opacity { get; set; } = 1;

    /// <summary>Adds its light to what lies behind.</summary>
    public bool Glows { get; set; }

    /// <summary>Lies on the floor instead of standing on it: the later ones on the earlier ones, and all below what stands.</summary>
    public bool Lies { get; set; }

    /// <summary>Width of the shadow on the floor.</summary>
    public float Shadow { get; set; }

    /// <summary>How far it goes forth and back, and by how many degrees it rocks, in so many seconds.</summary>
    public float[] Sway { get; set; } = [0, 0];

    public float Rock { get; set; }
    public float Seconds { get; set; } = 5;
    public float Phase { get; set; }

    /// <summary>The share by which it swells and shrinks.</summary>
    public float Breathe { get; set; }

    /// <summary>The share of its opacity by which it fades and comes back.</summary>
    public float Flicker { get; set; }

    /// <summary>Copies a second by which a picture that repeats runs on, to the left and down.</summary>
    public float[] Flow { get; set; } = [0, 0];

    /// <summary>Stand on it and move with it.</summary>
    public RoomThing[] Parts { get; set; } = [];
}
