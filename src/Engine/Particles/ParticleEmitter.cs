using System.Text.Json.Serialization;

namespace Plumora.Engine;

/// <summary>
/// How one kind of particle is born and lives. Ranges are two numbers, the least and the most. Lengths are world units,
/// a board cell each, and scale with the object.
/// </summary>
public sealed class ParticleEmitter
{
    /// <summary>One of these pictures for each particle.</summary>
    public string[] Art { get; set; } = [];

    /// <summary>How many are born at the start.</summary>
    public int Burst { get; set; }

    /// <summary>How many are born each second, while it lasts.</summary>
    public float Rate { get; set; }

    /// <summary>Seconds before anything is born.</summary>
    public float Delay { get; set; }

    /// <summary>Seconds of births; 0 only the burst, below 0 until stopped.</summary>
    public float Seconds { get; set; }

    public float[] Life { get; set; } = [0.5f, 0.5f];
    public float[] Speed { get; set; } = [0, 0];

    /// <summary>Degrees in which they fly off; 90 is up.</summary>
    public float[] Toward { get; set; } = [0, 360];

    /// <summary>They are born this far from the middle, in the direction in which they fly.</summary>
    public float[] Radius { get; set; } = [0, 0];

    /// <summary>Half the sides of a box in which they are born.</summary>
    public float[] Box { get; set; } = [0, 0];

    public float Gravity { get; set; }

    /// <summary>The share of speed lost in a second.</summary>
    public float Drag { get; set; }

    public float[] Size { get; set; } = [1, 1];
    public float[] Angle { get; set; } = [0, 0];
    public float[] Spin { get; set; } = [0, 0];

    /// <summary>Turned to where it flies.</summary>
    public bool Aims { get; set; }

    /// <summary>Times the size, over the share of life.</summary>
    public string? Grow { get; set; }

    /// <summary>Red, green, blue and opacity over the share of life.</summary>
    public string? Fade { get; set; }

    /// <summary>Each particle takes one of these.</summary>
    public string[] Colors { get; set; } = [];

    /// <summary>Takes the colour given to the effect.</summary>
    public bool Tinted { get; set; }

    /// <summary>Moves along with the object instead of staying where it was born.</summary>
    public bool Follows { get; set; }

    public bool Glows { get; set; }

    [JsonIgnore] internal KeyTrack? GrowKeys { get; set; }
    [JsonIgnore] internal KeyTrack? FadeKeys { get; set; }
    [JsonIgnore] internal Color[] ColorValues { get; set; } = [];
    [JsonIgnore] internal Sprite?[]? Sprites { get; set; }

    internal ParticleEmitter CopyWith(Dictionary<string, string> pictures, float size)
    {
        var copy = (ParticleEmitter)MemberwiseClone();
        if (Array.Exists(Art, pictures.ContainsKey))
            copy.Size = Array.ConvertAll(Size, part => part * size);
        copy.Art = Array.ConvertAll(Art, art => pictures.GetValueOrDefault(art, art));
        copy.Sprites = null;
        return copy;
    }

    internal void Prepare()
    {
        GrowKeys = Grow == null ? null : KeyTrack.Parse(Grow);
        FadeKeys = Fade == null ? null : KeyTrack.Parse(Fade);
        ColorValues = Array.ConvertAll(Colors, Color.FromHex);
    }
}
