namespace Plumora.Board;

/// <summary>The pieces of one spawner number, in place of the level's own or besides them.</summary>
public sealed class SpawnerWeight
{
    public bool overrideBase;
    public TileObjectWeight[] tileObjectWeights = [];
}
