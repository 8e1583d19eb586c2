using System.Text.Json;

namespace Plumora.Engine;

/// <summary>Plays one sound event. Its object bears the event's name and stands in the tree below the sound system.</summary>
public sealed class AudioComponent : Component
{
    private int m_entry;

    public AudioClip? Clip { get; set; }

    /// <summary>Brings its own clip instead of being given one.</summary>
    public bool IsDynamic { get; init; } = true;

    public AudioMixer? Mixer { get; set; }

    /// <summary>The mixer's volume that it obeys besides the master's.</summary>
    public string Volume { get; set; } = "SoundsVolume";

    /// <summary>How many may sound at once; a newer one takes the place of the oldest.</summary>
    public int Limit { get; private set; } = 4;

    /// <summary>Events of the same group share the limit; without one, each event has its own.</summary>
    public string Group { get; private set; } = "";

    /// <summary>Decibels by which each further one is softer than the one before.</summary>
    public float Softer { get; private set; }

    /// <summary>Seconds in which a stopped sound dies away.</summary>
    public float Release { get; private set; } = 0.06f;

    /// <summary>Semitones by which each start differs at random.</summary>
    public float Spread { get; private set; }

    /// <summary>Semitones of which each start takes one at random: other notes, still in key.</summary>
    public float[] Shifts { get; private set; } = [];

    /// <summary>What a pitch of 0, 1, 2... means in semitones; without a scale it is semitones itself.</summary>
    public float[] Scale { get; private set; } = [];

    /// <summary>Seconds that must pass between two starts for both to be heard.</summary>
    public float Apart { get; private set; }

    /// <summary>Bars at which music may begin: at the next one each time, so that all of it is heard.</summary>
    public float[] Entries { get; private set; } = [];

    /// <summary>Events that take over by a switch's name.</summary>
    public Dictionary<string, string> Switches { get; } = [];

    internal void Read(JsonElement data)
    {
        Volume = data.Text("volume", Volume);
        Limit = (int)data.Number("limit", Limit);
        Group = data.Text("group");
        Softer = data.Number("softer");
        Release = data.Number("release", Release);
        Spread = data.Number("spread");
        Apart = data.Number("apart");
        Entries = data.Numbers("entries");
        Scale = data.Numbers("scale");
        Shifts = data.Numbers("shifts");
        if (data.TryGetProperty("switches", out var switches))
        {
            foreach (var entry in switches.EnumerateObject())
                Switches[entry.Name] = entry.Value.GetString() ?? "";
        }
    }

    internal double LastHeard { get; set; } = double.MinValue;

    /// <summary>Seconds into the clip at which this start begins.</summary>
    internal double TakeEntry(SoundRecipe recipe) => Entries.Length == 0 ? 0 : Entries[m_entry++ % Entries.Length] * recipe.BarSeconds;

    internal bool SharesLimit(AudioComponent other) => other == this || Group.Length > 0 && Group == other.Group;

    internal float Vary() =>
        (Shifts.Length > 0 ? Shifts[LookRandom.Next(Shifts.Length)] : 0) + (Spread > 0 ? LookRandom.Range(-Spread, Spread) : 0);

    /// <summary>Whether two starts differ no more than by chance.</summary>
    internal bool IsAlike(float semitones, float other) =>
        Shifts.Length > 0 || Math.Abs(semitones - other) <= 2 * Spread;

    internal float SemitonesOf(float pitch) =>
        Scale.Length == 0 ? pitch : Scale[Math.Clamp((int)MathF.Round(pitch), 0, Scale.Length - 1)];
}
