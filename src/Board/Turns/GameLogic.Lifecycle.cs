namespace Plumora.Board;

public abstract partial class GameLogic
{
    private bool m_isInitialized;

    /// <summary>Settles the freshly built board, makes sure that it offers a move, and starts the goals. Runs once.</summary>
    public void Initialize()
    {
        if (m_isInitialized)
        {
            return;
        }

        UpdateUntilReady();
        FindSuggestion();
        if (m_suggestion == null && m_gridShuffler.Shuffle(m_grid, true, true))
        {
            UpdateTileObjects();
        }

        SetState(State.TurnStart);
        UpdateUntilReady();
        if (IsGameFailed)
        {
            throw new LevelException("Failed to initialize level - can not generate match possibility");
        }

        FindSuggestion();
        FillTileObjectGroups();
        foreach ((var type, var group) in m_tileObjectGroupLogics)
        {
            group.Initialize(this, type);
            group.Reset();
        }

        StartLevel();
        CalculateNextTileObjectForSpawnerTiles();
        ResetCounters();
    }

    /// <summary>
    /// Runs all that is due at once: to the end of the turn and of the idle moment's own work, or to the end of the
    /// level. Call it after <see cref="Construct"/> and after every move when nothing has to be shown in between.
    /// </summary>
    public void FinishTurn()
    {
        do
        {
            Update();
        }
        while (!IsReady || m_isEnterState);
    }

    /// <summary>Settles the board again after heroes were put on it before the first move.</summary>
    public void CascadeAfterAddingHeroes()
    {
        SetState(State.TurnStart);
        UpdateUntilReady();
        StartLevel();
        ResetCounters();
    }

    /// <summary>Takes a lost level up again with more moves. False when it isn't lost.</summary>
    public bool ContinueFailedGame(int addTurns)
    {
        if (!IsGameFailed)
        {
            return false;
        }

        SetState(State.Idle);
        AddExtraTurns(addTurns);
        return true;
    }

    public void AddExtraTurns(int count)
    {
        m_isEnterState = false;
        AddExtraTurnsFromExtraMovesTileObject(count);
    }

    public void AddExtraTurnsFromExtraMovesTileObject(int count) => m_levelWinCondition?.AddExtraTurns(count);

    public void CheatLevelFail()
    {
        while (m_levelWinCondition is { RemainingTurnCount: >= 1 })
        {
            m_levelWinCondition.TurnConsumed();
        }

        SetState(State.GameFailed);
    }

    public void ReplaceGrid(GameGrid grid)
    {
        m_grid = grid;
        m_suggestion = null;
    }

    private void UpdateUntilReady()
    {
        while (!IsReady)
        {
            Update();
        }
    }

    private void StartLevel()
    {
        m_levelWinCondition?.LevelStarted(this);
        m_isInitialized = true;
        m_gridFeeder.OnGameLogicInitialized();
    }

    private void CalculateNextTileObjectForSpawnerTiles()
    {
        foreach (var tile in m_grid.Tiles)
        {
            if (GridTile.IsSpawner(tile.TileType) && tile.NextSpawnableTileObjectType == TileObject.Type.Empty)
            {
                tile.NextSpawnableTileObjectType =
                    m_gridFeeder.GetWeightedTileObjectType(true, tile.X, true, GridTile.GetSpawnerIndex(tile.TileType));
            }
        }
    }

    private void ResetCounters()
    {
        m_turnCounter = 0;
        m_objectUpdateCounter = 0;
    }
}
