using System.Text.Json;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>One thing of a shore's scenery, as its file in content/shores describes it; the first lies behind.</summary>
public sealed class ShoreThing
{
    /// <summary>A picture of art/backgrounds, or one with its folder, such as "rooms/ch4_middle"; dyes may follow it.</summary>
    public string? Art { get; set; }

    /// <summary>An effect that never ends, such as sparks.</summary>
    public string? Effect { get; set; }

    /// <summary>Units from the middle of the game area, or of the thing that this is a part of.</summary>
    public float[] At { get; set; } = [0, 0];

    public float Scale { get; set; } = 1;
    public string? Tint { get; set; }
    public float Opacity { get; set; } = 1;

    /// <summary>Adds its light to what lies behind.</summary>
    public bool Glows { get; set; }

    /// <summary>Stands on the other side too, turned around.</summary>
    public bool Mirrored { get; set; }

    /// <summary>As wide as the whole shore: a strip runs on side by side, other pictures are stretched.</summary>
    public bool Wide { get; set; }

    /// <summary>Keeps its height above the lower edge of the game area, however high that is. Lies before everything else.</summary>
    public bool Front { get; set; }

    /// <summary>Only there while the window is too narrow for what stands beside the board.</summary>
    public bool Narrow { get; set; }

    /// <summary>In front, where buttons will hide it later: only there as long as none do.</summary>
    public bool Early { get; set; }

    /// <summary>How far it goes forth and back, and by how many degrees it rocks, in so many seconds.</summary>
    public float[] Sway { get; set; } = [0, 0];

    public float Rock { get; set; }
    public float Seconds { get; set; } = 5;
    public float Phase { get; set; }

    /// <summary>The share by which it swells and shrinks, twice as fast as it sways.</summary>
    public float Breathe { get; set; }

    public ShoreThing[] Parts { get; set; } = [];

    public string? Picture => Art == null || Art.Contains('/') ? Art : "backgrounds/" + Art;

    /// <summary>The name of a shore by its number; after the last one the first comes again. None without any shore.</summary>
    public static string? NameOf(int shore)
    {
        string[] files = [.. World.Current.Content.List("shores", ".json").Where(static path => path.Count('/') == 1).OrderBy(NumberOf)];
        return files.Length == 0 ? null : Path.ChangeExtension(files[shore % files.Length], null);
    }

    /// <summary>The tenth comes after the ninth, not after the first.</summary>
    private static int NumberOf(string path) => int.TryParse(Path.GetFileName(path).Split('_')[0], out int number) ? number : int.MaxValue;

    public static ShoreThing[] Read(int shore) => NameOf(shore) is { } name ? Read(name) : [];

    /// <summary>The scenery of a shore or of a boss's place, such as "shores/1_beach".</summary>
    public static ShoreThing[] Read(string name)
    {
        try
        {
            return JsonSerializer.Deserialize<ShoreThing[]>(World.Current.Content.ReadText(name + ".json") ?? "[]", ContentFiles.Authored) ?? [];
        }
        catch (JsonException fault)
        {
            Log.Error($"ShoreThing :: {name} can't be read: {fault.Message}");
            return [];
        }
    }
}
