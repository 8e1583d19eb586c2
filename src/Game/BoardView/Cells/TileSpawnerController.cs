using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>While pieces fall out of a spawner, lets its icon run through the kinds that it can drop.</summary>
public sealed class TileSpawnerController : Component
{
    private const int MostSkipped = 10;

    public Picture? m_tileObjectRenderer;
    public GridTileView? m_gridTileView;

    private TileObjectWeight[] m_weights = [];
    private int m_loopIndex;

    /// <summary>Called by the container's animation.</summary>
    public void OnSwitchTileObject()
    {
        if (m_weights.Length == 0 || m_gridTileView is not { IsSpawningRoundOver: false })
            return;
        IncreaseLoopIndex();
        for (int skipped = 0; skipped < MostSkipped && !m_weights[m_loopIndex].isEnabled; skipped++)
            IncreaseLoopIndex();
        if (m_tileObjectRenderer != null)
            m_tileObjectRenderer.Sprite = Match3GameData.Instance?.GetSpawnerTileSprite(m_weights[m_loopIndex].tileObjectType);
    }

    /// <summary>Called by the container's animation.</summary>
    public void IncreaseLoopIndex() => m_loopIndex = m_loopIndex + 1 < m_weights.Length ? m_loopIndex + 1 : 0;

    /// <summary>Called by the container's animation; the cell itself has chosen the last icon by then.</summary>
    public void OnSwitchFinalTileObject()
    {
    }

    protected override void OnFirstRun()
    {
        if (LevelManager.Instance?.m_levelParams is not { } level || m_gridTileView?.Tile is not { } tile)
            return;
        int index = GridTile.GetSpawnerIndex(tile.TileType);
        var own = index >= 0 && index < level.spawnerWeights.Length ? level.spawnerWeights[index] : new SpawnerWeight();
        m_weights = own.overrideBase ? own.tileObjectWeights : [.. level.tileObjectWeights, .. own.tileObjectWeights];
    }
}
