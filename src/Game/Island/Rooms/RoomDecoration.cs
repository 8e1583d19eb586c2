using System.Text.Json.Serialization;

namespace Plumora.Game.Island;

/// <summary>A decoration of a room, as its file describes it.</summary>
public sealed class RoomDecoration : RoomThing
{
    /// <summary>Without an owner to clean it up, it is always there.</summary>
    [JsonConverter(typeof(JsonStringEnumConverter<Decoration.DecorationType>))]
    public Decoration.DecorationType Kind { get; set; } = Decoration.DecorationType.HatchlingCleans;

    /// <summary>The hatchling to whom it belongs.</summary>
    public string Owner { get; set; } = Decoration.Nobody;

    /// <summary>The item that brings it, or makes it whole.</summary>
    public string Gift { get; set; } = "";

    /// <summary>Width, height and depth of the solid part, which stands on the floor. One number is the width of a ball.</summary>
    public float[] Solid { get; set; } = [1, 1, 1];

    /// <summary>Width and depth of the floor that it takes; others may walk over it when it takes none.</summary>
    public float[] Takes { get; set; } = [0, 0];

    /// <summary>Where hatchlings stand to use it, in x and z beside its own place. The first one is where they do.</summary>
    public float[][] Activity { get; set; } = [];

    /// <summary>How wide the place is on which whoever walks by brushes against it.</summary>
    public float Stirs { get; set; }

    public bool Used { get; set; }

    /// <summary>What a hatchling does that uses it.</summary>
    public string Plays { get; set; } = "IDLE_LOVE_GLITTEREYES";

    public bool UsedOnTop { get; set; }
    public bool Attaches { get; set; }
    public bool Music { get; set; }
    public bool Fixed { get; set; }
    public float SafeRadius { get; set; }
    public float[] Angles { get; set; } = [0, 360];
    public string Sound { get; set; } = "";

    /// <summary>What it does when it is tapped, besides wobbling: one of <see cref="DecorationAnswers"/>.</summary>
    public string Answers { get; set; } = "";

    /// <summary>Its states, a file of content/animators.</summary>
    public string Animator { get; set; } = "decoration";

    /// <summary>What it does as a toy.</summary>
    public RoomToy? Toy { get; set; }
}

/// <summary>What makes a decoration a toy. Whoever builds the kind reads the rest.</summary>
public sealed class RoomToy
{
    /// <summary>Such as "ball", "box", "piano", "pyramid".</summary>
    public string Kind { get; set; } = "";

    /// <summary>World units beside the decoration's place, in x, y and z: seats, keys, the point where a song begins.</summary>
    public Dictionary<string, float[][]> Places { get; set; } = [];

    public Dictionary<string, float> Numbers { get; set; } = [];
    public Dictionary<string, string> Names { get; set; } = [];
}
