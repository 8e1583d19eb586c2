namespace Plumora.Board;

/// <summary>The goals and the moves of one level attempt.</summary>
public class CrumbixLevelWinCondition : ILevelWinCondition
{
    private readonly List<ILevelObjective> m_objectives = [];
    private readonly int m_maxTurns;
    private readonly string m_levelName;
    private readonly CrumbixGameLogic m_gameLogic;
    private int m_turnsLeft;
    private int m_autoMatchCounter;

    public CrumbixLevelWinCondition(CrumbixGameLogic gameLogic, int levelTurnsCount, string levelName)
    {
        m_gameLogic = gameLogic;
        m_turnsLeft = levelTurnsCount;
        m_maxTurns = levelTurnsCount;
        m_levelName = levelName;
    }

    public bool IsGameOver => (m_turnsLeft < 1 || m_gameLogic.GridShuffler.IsShufflingFailed) && !IsGameWon;

    public bool IsGameWon
    {
        get
        {
            if (m_turnsLeft < 0)
            {
                return false;
            }

            foreach (var objective in m_objectives)
            {
                if (!objective.IsCompleted)
                {
                    return false;
                }
            }

            return true;
        }
    }

    public int RemainingTurnCount => m_turnsLeft;

    /// <summary>The moves at the start; extra moves don't count.</summary>
    public int MaxTurnCount => m_maxTurns;

    public CrumbixLevelWinCondition AddObjective(LevelObjective record)
    {
        if (LevelObjectiveFactory.Create(record) is { } objective)
        {
            m_objectives.Add(objective);
        }
        else
        {
            Log.Warning("Objective is null");
        }

        return this;
    }

    public List<ILevelObjective> GetObjectives() => m_objectives;

    public bool IsMatchableTypeInLevelObjectives(TileObject.Type type)
    {
        foreach (var objective in m_objectives)
        {
            if (objective.GetRequiredTileObjectType() == type && !objective.IsGooRequired)
            {
                return true;
            }
        }

        return false;
    }

    public int ApplyScoreMultiplier(int baseScore, int counter) => counter switch
    {
        < 3 => baseScore,
        3 => baseScore + (baseScore / 2),
        4 => 2 * baseScore,
        _ => 3 * baseScore,
    };

    public void LevelStarted(IGameLogic gameLogic)
    {
        m_autoMatchCounter = 0;
        foreach (var objective in m_objectives)
        {
            objective.LevelStarted(gameLogic, m_levelName);
        }
    }

    public bool ObjectAdded(TileObject tileObject)
    {
        foreach (var objective in m_objectives)
        {
            objective.ObjectCreated(tileObject);
        }

        return true;
    }

    public void ObjectDamaged(TileObject tileObject)
    {
    }

    public bool ObjectDisposed(TileObject tileObject)
    {
        foreach (var objective in m_objectives)
        {
            objective.ObjectDisposed(tileObject);
        }

        return true;
    }

    public void HeroConsumed(TileObject tileObject)
    {
        foreach (var objective in m_objectives)
        {
            objective.HeroConsumed(tileObject);
        }
    }

    public void TileObjectChanged(TileObject tileObject, TileObject? changer, TileObject.ChangeType changeType)
    {
        foreach (var objective in m_objectives)
        {
            objective.TileObjectChanged(tileObject, changer, changeType);
        }
    }

    public void TileChanged(IGridTile tile, GridTile.Type previousType)
    {
        foreach (var objective in m_objectives)
        {
            objective.TileChanged(tile, previousType);
        }
    }

    public void BeforeMatchRemoved(Match match) => m_autoMatchCounter++;

    public int GetObjectivesCount() => m_objectives.Count;

    public int GetObjectiveRemainingCount(int index) => m_objectives[index].GetRemainingCount();

    public int GetObjectiveRequiredCount(int index) => m_objectives[index].GetRequiredCount();

    public bool TurnConsumed()
    {
        m_autoMatchCounter = 0;
        m_turnsLeft--;
        foreach (var objective in m_objectives)
        {
            objective.TurnConsumed();
        }

        return true;
    }

    public void AddExtraTurns(int count) => m_turnsLeft += count;
}
