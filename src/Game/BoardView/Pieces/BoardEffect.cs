using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>Particle templates of the board, each on the drawing layer where it belongs.</summary>
public static class BoardEffect
{
    public const string Layer = "Effects";

    /// <summary>Birds in flight, behind the sparks but before the trails.</summary>
    public const int FlightOrder = -1;

    public static Template Template(string name, string layer = Layer, int order = 0) => new(name, made =>
    {
        made.Add(new DrawLayer { Layer = layer, Order = order });
        made.Add<ParticleEffect>().Load(name);
    });
}
