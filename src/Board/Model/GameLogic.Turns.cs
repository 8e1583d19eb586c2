namespace Plumora.Board;

public abstract partial class GameLogic
{
    private int m_turnCounter;
    private bool m_isInitialized;
    private int m_objectUpdateCounter;
    private int m_objectUpdateTimeOffset;
    private bool m_wasTurnConsumed;
    private State m_state = State.TurnStart;

    public void SetState(State state)
    {
        m_turnCounter = 0;
        m_isInitialized = false;
        m_objectUpdateTimeOffset = 0;
        m_wasTurnConsumed = false;
        m_state = state;
    }

    public void Initialize() => throw new NotImplementedException();
    public void Update() => throw new NotImplementedException();
    public void StartTurn(bool consumeTurn, bool skipObjectUpdate = false, bool skipTurnTileMovementForces = false, bool skipObjectGroupsUpdate = false, bool skipObjectGroupsTurnStarted = false, bool skipBossObjectUpdate = false, bool skipBossObjectUpdateTurnEnd = false) => throw new NotImplementedException();
    public virtual bool UpdateMatchCascade() => throw new NotImplementedException();
    public bool ContinueFailedGame(int addTurns) => throw new NotImplementedException();
    public void AddExtraTurnsFromExtraMovesTileObject(int count) => throw new NotImplementedException();
    public void AddExtraTurns(int count) => throw new NotImplementedException();
    public void CheatLevelFail() => throw new NotImplementedException();
    public void ReplaceGrid(GameGrid grid) => throw new NotImplementedException();
    public void CascadeAfterAddingHeroes() => throw new NotImplementedException();
    public virtual void ApplyDamage(int x, int y, int z, TileObject? damager) => throw new NotImplementedException();
    public virtual void ChangeTile(int x, int y, int z, TileObject changer, GridTile.Type newTileType) => throw new NotImplementedException();
    public bool RemoveMatch(Match match) => throw new NotImplementedException();
    public bool ValidateObjectSwitch(int sourceX, int sourceY, int targetX, int targetY, bool allowEmptyTarget) => throw new NotImplementedException();
    public virtual bool SwitchTileObjects(int sourceX, int sourceY, int targetX, int targetY, bool allowEmptyTarget, bool smoothSwitch, TileObject.MoveReasons moveReason) => throw new NotImplementedException();
}
