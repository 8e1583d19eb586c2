using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>
/// A spawner shows the next kind of piece that it drops. Its container empties with the first piece of a round and fills
/// again with the last.
/// </summary>
public sealed partial class GridTileView
{
    private const int ContainerLayer = 1;

    public SceneObject? m_icons1;
    public Picture[] m_spawnerIcons1 = [];
    public Animator? m_animator;
    public SceneObject? m_spawnerRoot;

    private int m_tileObjectsSpawnedThisRound;
    private bool m_spawningRoundOver;

    public bool IsSpawningRoundOver => m_spawningRoundOver;

    private bool IsSpawner => Tile is { } tile && GridTile.IsSpawner(tile.TileType);

    private bool IsLastTileObjectsSpawnedThisRound =>
        IsSpawner && m_tileObjectsSpawnedThisRound != 0 && m_tileObjectsSpawnedThisRound >= Tile!.TileObjectsSpawnedThisRound;

    /// <summary>A piece begins to fall out.</summary>
    public void SpawnerCreatedTileObject()
    {
        if (!IsSpawner)
            return;
        if (m_tileObjectsSpawnedThisRound == 0)
            EmptySpawnerContainer();
        m_tileObjectsSpawnedThisRound++;
        m_spawningRoundOver = false;
        if (IsLastTileObjectsSpawnedThisRound)
            EndRound();
    }

    /// <summary>Called while the board rests: whatever the pieces that came out were counted as, their round is over.</summary>
    public void UpdateSpawnerTileObjectGraphics()
    {
        if (m_tileObjectsSpawnedThisRound > 0)
            EndRound();
        InitSpawnerTile();
    }

    private void InitSpawnerTile()
    {
        if (!IsSpawner)
            return;
        m_icons1?.SetActive(true);
        ShowNextTileObject();
    }

    private void EndRound()
    {
        m_tileObjectsSpawnedThisRound = 0;
        m_spawningRoundOver = true;
        ShowNextTileObject();
        FillSpawnerContainer();
    }

    private void ShowNextTileObject()
    {
        if (m_spawnerIcons1.Length == 0)
            return;
        var next = Tile!.NextSpawnableTileObjectType;
        m_spawnerIcons1[0].Sprite = next == TileObject.Type.Empty ? null : Match3GameData.Instance?.GetSpawnerTileSprite(next);
    }

    private void EmptySpawnerContainer()
    {
        if (m_animator?.GetState(ContainerLayer) == "Idle")
            m_animator.SetTrigger("doEmptyContainer");
    }

    /// <summary>A round of one piece ends before the container could begin to empty; then it must not empty afterwards.</summary>
    private void FillSpawnerContainer()
    {
        m_animator?.ResetTrigger("doEmptyContainer");
        m_animator?.SetTrigger("doFillContainer");
    }
}
