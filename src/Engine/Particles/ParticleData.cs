using System.Text.Json;
using System.Text.Json.Serialization;

namespace Plumora.Engine;

/// <summary>One effect of the files in content/particles; all are read at the first use in a world and shared.</summary>
public sealed class ParticleData
{
    /// <summary>The same as this other effect, with its own tint and pictures.</summary>
    public string? Like { get; set; }

    /// <summary>The colour that tinted emitters take, unless the effect is given one.</summary>
    public string? Tint { get; set; }

    /// <summary>Pictures in place of those of the effect that it is like.</summary>
    public Dictionary<string, string> Swap { get; set; } = [];

    /// <summary>Times the size of the swapped pictures.</summary>
    public float SwapSize { get; set; } = 1;

    /// <summary>Particles alive at once, at most.</summary>
    public int Most { get; set; } = 64;

    public ParticleEmitter[] Emitters { get; set; } = [];

    [JsonIgnore]
    public Color TintValue { get; private set; } = Color.White;

    /// <summary>Seconds from the first birth to the last end; what is born until stopped doesn't count.</summary>
    [JsonIgnore]
    public float Length => Emitters.Max(static emitter => emitter.Delay + Math.Max(0, emitter.Seconds) + emitter.Life[^1]);

    public static ParticleData? Get(string name)
    {
        var effects = World.Current.Slot<Library>().Effects;
        if (effects.GetValueOrDefault(name) is { } data)
            return data;
        if (effects.TryAdd(name, null))
            Log.Warning($"ParticleData :: there is no effect {name}");
        return null;
    }

    /// <summary>The names of all effects, in the order of their files.</summary>
    public static IReadOnlyCollection<string> Names => World.Current.Slot<Library>().Effects.Keys;

    internal static Dictionary<string, ParticleData> Read(string text)
    {
        var effects = JsonSerializer.Deserialize<Dictionary<string, ParticleData>>(text, ContentFiles.Authored) ?? [];
        foreach (var emitter in effects.Values.SelectMany(effect => effect.Emitters))
            emitter.Prepare();
        foreach (var (name, effect) in effects)
        {
            if (effect.Tint != null)
                effect.TintValue = Color.FromHex(effect.Tint);
            if (effect.Like == null)
                continue;
            if (!effects.TryGetValue(effect.Like, out var model) || model.Like != null)
                throw new FormatException($"{name} is like {effect.Like}, which must stand whole in the same file");
            effect.Most = model.Most;
            effect.Emitters = Array.ConvertAll(model.Emitters, emitter => emitter.CopyWith(effect.Swap, effect.SwapSize));
        }

        return effects;
    }

    private sealed class Library
    {
        public Library()
        {
            var content = World.Current.Content;
            var names = new ContentNames("ParticleData :: an effect stands twice: ");
            foreach (string path in content.List("particles", ".json"))
            {
                try
                {
                    foreach (var (name, effect) in Read(content.ReadText(path)!))
                    {
                        if (names.Add(name, path))
                            Effects.Add(name, effect);
                    }
                }
                catch (Exception fault) when (fault is FormatException or JsonException or ArgumentException)
                {
                    Log.Error($"ParticleData :: {path} can't be read: {fault.Message}");
                }
            }
        }

        public Dictionary<string, ParticleData?> Effects { get; } = [];
    }
}
