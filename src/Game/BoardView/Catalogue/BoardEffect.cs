using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>Particle templates of the board, each on the drawing layer where it belongs.</summary>
public static class BoardEffect
{
    public const string Layer = "Effects";

    /// <summary>Birds in flight are seen before everything that bursts around them.</summary>
    public const int FlightOrder = 2;

    // Every new piece asks for its templates, and a cascade brings many.
    private static readonly ConcurrentDictionary<(string Name, string Layer, int Order), Template> s_templates = new();

    public static Template Template(string name, string layer = Layer, int order = 0) =>
        s_templates.GetOrAdd((name, layer, order), static key => new Template(key.Name, made =>
        {
            made.Add(new DrawLayer { Layer = key.Layer, Order = key.Order });
            made.Add<ParticleEffect>().Load(key.Name);
        }));

    /// <summary>A copy at a place in the world; none without a template.</summary>
    [return: NotNullIfNotNull(nameof(template))]
    public static SceneObject? CopyAt(this Template? template, Vector3 place, SceneObject? parent = null)
    {
        if (template == null)
            return null;
        var copy = template.Copy(parent);
        copy.Transform.Position = place;
        return copy;
    }
}
