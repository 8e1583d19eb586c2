namespace Plumora.Board;

public class CascadeLogic
{
    public CascadeLogic(IGridFeeder gridFeeder, ITileObjectFactory tileObjectFactory, GameRandom random) => throw new NotImplementedException();

    public int CascadeDirection => -1;
    public bool CascadeAllHeights { get; set; }
    public int GetCascadeStart(GameGrid grid) => throw new NotImplementedException();
    public int GetCascadeEnd(GameGrid grid) => throw new NotImplementedException();
    public bool UpdateCascades(GameGrid grid) => throw new NotImplementedException();
    public bool FeedTiles(GameGrid grid) => throw new NotImplementedException();
    public virtual bool UpdateCascedesHorizontalLine(GameGrid grid, int y, bool checkPortal) => throw new NotImplementedException();
    public bool UpdateTileCascade(GameGrid grid, int x, int y, bool checkPortal) => throw new NotImplementedException();
    public int GetFreeTileY(GameGrid grid, int x, int y, int z, int width) => throw new NotImplementedException();
    public int GetFreeTileY(GameGrid grid, int x, int y, int z, bool allowMovement) => throw new NotImplementedException();
    public void MoveTileObjectOnTop(GameGrid grid, TileObject? tileObject, int targetX, int targetY) => throw new NotImplementedException();
    public bool MoveTopObjectToNeighbourColumn(GameGrid grid, TileObject tileObject, int xOffset) => throw new NotImplementedException();
    public virtual bool GetTileBlocksCascading(GameGrid grid, int x, int y, int z) => throw new NotImplementedException();
    public bool PortalIsBlock(GameGrid grid, int x, int y, int z) => throw new NotImplementedException();
    public bool IsPortal(GameGrid grid, int x, int y) => throw new NotImplementedException();
    public TileObject CreateTileObject(GameGrid grid, int x, int y, int objectY, int z, TileObject.Type type, InitializeParamsBase? initParams) => throw new NotImplementedException();
    public TileObject CreateTileObject(GameGrid grid, int x, int y, int objectY, TileObject.Type type) => throw new NotImplementedException();
    public TileObject CreateWeightedTileObjectType(GameGrid grid, int x, int y, int objectY, int spawnerIndex) => throw new NotImplementedException();
    public TileObject CreateRandomMatchableTileObject(GameGrid grid, int x, int y, int objectY) => throw new NotImplementedException();
    public TileObject CreateRandomStaticTileObject(GameGrid grid, int x, int y, int objectY) => throw new NotImplementedException();
    public TileObject CreateRandomHeroTileObject(GameGrid grid, int x, int y, int objectY) => throw new NotImplementedException();
    public TileObject CreateRandomEnemyTileObject(GameGrid grid, int x, int y, int objectY) => throw new NotImplementedException();
}
