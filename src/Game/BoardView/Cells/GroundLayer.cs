/*
 * Builds the ground of the level from its grid and takes it away again. CreateGround makes one
 * GroundTile for each cell that bears ground, choosing its shape and corners from the neighbours,
 * and then one cover for the inner areas. Everything made is kept in m_groundTiles, which
 * DestroyGround removes and empties. The neighbour questions all go through HasGround, so what
 * counts as ground is decided in one place.
 */
using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>The ground under the whole board: one tile under every cell that bears ground, rounded where the ground ends.</summary>
public sealed class GroundLayer : Component
{
    /// <summary>
    /// Names the place of a cell within the ground. GetGroundTileType chooses it, and GroundTile
    /// turns it into sprites.
    /// </summary>
    public enum GroundTileType
    {
        None = 0,
        CenterFill = 1,
        DownCenter = 2,
        DownLeft = 3,
        DownRight = 4,
        DownSingle = 5,
        Single = 6,
        TopLeft = 7,
        TopRight = 8,
        TopCenter = 9,
        SingleLeft = 10,
        SingleRight = 11,
    }

    /// <summary>
    /// The side is that of the diagonal neighbour. Down means that the gap is beside the cell, Up
    /// that it is above the cell.
    /// </summary>
    public enum GroundTileCornerType
    {
        None = 0,
        LeftDown = 1,
        LeftUp = 2,
        RightDown = 3,
        RightUp = 4,
    }

    /// <summary>Between the rim and the face of the ground.</summary>
    private const int CoverOrder = 2;

    /// <summary>How far from its middle the ground of a cell is opaque also where the board ends.</summary>
    private const float CoverReach = 0.3f;

    public Template? m_groundTileTemplate;

    /// <summary>
    /// Holds the cover as well as the tiles. CreateGround only adds to it, so call DestroyGround
    /// before building again.
    /// </summary>
    private readonly List<SceneObject> m_groundTiles = [];

    private static GameGrid? Grid => LevelManager.Instance?.Grid;

    public void CreateGround()
    {
        if (Grid is not { } grid)
            return;
        for (int x = 0; x < grid.Width; x++)
        {
            for (int y = 0; y < grid.Height; y++)
                CreateGroundTile(x, y);
        }

        CreateCover(grid);
    }

    /// <summary>The sea goes on moving under the board.</summary>
    private void CreateCover(GameGrid grid)
    {
        var covering = new SceneObject("Cover", Object);
        covering.Add(new DrawLayer { Layer = "Ground", Order = CoverOrder });
        var cover = covering.Add<Cover>();
        // Each square reaches to the next column and row, so both loops stop one short of the end.
        // A board one cell wide or high gets no areas.
        for (int x = 0; x + 1 < grid.Width; x++)
        {
            // The square at 0, 0 runs from -0.3 to 1.3 and the one at 1, 0 begins at 0.7, so they
            // share a strip 0.6 wide.
            for (int y = 0; y + 1 < grid.Height; y++)
            {
                // The squares between four middles overlap, so that no seam stays open.
                if (HasGround(x, y) && HasGround(x + 1, y) && HasGround(x, y + 1) && HasGround(x + 1, y + 1))
                    cover.Areas.Add((new Vector2(x - CoverReach, y - CoverReach), new Vector2(x + 1 + CoverReach, y + 1 + CoverReach)));
            }
        }

        m_groundTiles.Add(covering);
    }

    public void DestroyGround()
    {
        foreach (var tile in m_groundTiles)
            tile.Remove();
        m_groundTiles.Clear();
    }

    /// <summary>
    /// Each layer z lifts the position by one block height and lowers its depth value by 1: cell 2,
    /// 3 on layer 1 lies at x 2, y 3 plus a block height, depth 2, all added to this layer's own
    /// position.
    /// </summary>
    public Vector3 GetTilePosition(int x, int y, int z) =>
        Transform.Position + new Vector3(x, y + z * GridView.m_blockHeight, y - z);

    public static bool IsGameBoardTileThatShouldHaveGroundUnderneath(GridTile.Type type) =>
        type is GridTile.Type.Normal or GridTile.Type.Mud1 or GridTile.Type.Mud2 or GridTile.Type.Grass
        || GridTile.IsWaterOrWaterVortex(type);

    /// <summary>
    /// Depends on the side neighbours only; diagonals are left to SetGroundTileCornerTypes. A cell
    /// with ground above and below and on at least one side is CenterFill. With ground on both
    /// sides only the cell below matters, and with none on either side ground below gives TopCenter
    /// whatever lies above.
    /// </summary>
    public static GroundTileType GetGroundTileType(GridTile.Type type, int x, int y)
    {
        if (!IsGameBoardTileThatShouldHaveGroundUnderneath(type))
            return GroundTileType.None;
        bool up = HasGround(x, y + 1);
        bool down = HasGround(x, y - 1);
        return (HasGround(x - 1, y), HasGround(x + 1, y)) switch
        {
            (false, false) => down ? GroundTileType.TopCenter : up ? GroundTileType.DownSingle : GroundTileType.Single,
            (false, true) => (up, down) switch
            {
                (false, false) => GroundTileType.SingleLeft,
                (true, false) => GroundTileType.DownLeft,
                (false, true) => GroundTileType.TopLeft,
                (true, true) => GroundTileType.CenterFill,
            },
            (true, false) => (up, down) switch
            {
                (false, false) => GroundTileType.SingleRight,
                (true, false) => GroundTileType.DownRight,
                (false, true) => GroundTileType.TopRight,
                (true, true) => GroundTileType.CenterFill,
            },
            (true, true) => down ? GroundTileType.CenterFill : GroundTileType.DownCenter,
        };
    }

    /// <summary>Rounds the hollow corners between this cell and the ones that lie diagonally above it.</summary>
    public static void SetGroundTileCornerTypes(GroundTile tile, int x, int y)
    {
        // Looking upwards is enough, because a pair of diagonal cells is then handled once, by its
        // lower cell. For cell 1, 1 with ground at 0, 2, a gap at 0, 1 turns on LeftDown and a gap
        // at 1, 2 turns on LeftUp; with both gaps both are turned on.
        bool up = HasGround(x, y + 1);
        if (HasGround(x - 1, y + 1))
            SetCorners(tile, HasGround(x - 1, y), up, GroundTileCornerType.LeftDown, GroundTileCornerType.LeftUp);
        if (HasGround(x + 1, y + 1))
            SetCorners(tile, HasGround(x + 1, y), up, GroundTileCornerType.RightDown, GroundTileCornerType.RightUp);
    }

    private static void SetCorners(GroundTile tile, bool beside, bool up, GroundTileCornerType lower, GroundTileCornerType upper)
    {
        if (!beside)
            tile.ActivateCornerType(lower);
        if (!up)
            tile.ActivateCornerType(upper);
    }

    /// <summary>
    /// Also asked about cells one step outside the board, such as x = -1, so GetTileType has to
    /// answer for those. Without a grid nothing has ground.
    /// </summary>
    private static bool HasGround(int x, int y) =>
        Grid is { } grid && IsGameBoardTileThatShouldHaveGroundUnderneath(grid.GetTileType(x, y));

    private void CreateGroundTile(int x, int y)
    {
        var type = GetGroundTileType(Grid!.GetTileType(x, y), x, y);
        // The type is tested first, so that no template is copied for a cell without ground.
        if (type == GroundTileType.None || m_groundTileTemplate?.Copy<GroundTile>() is not { } tile)
            return;
        tile.Object.SetParent(Object);
        // The depth is the row number itself, replacing the one from GetTilePosition.
        tile.Transform.Position = GetTilePosition(x, y, 0) with { Z = y };
        m_groundTiles.Add(tile.Object);
        tile.GroundType = type;
        // Amid other ground nothing of the rim is seen, and drawing it anyway would cost a tenth of the frame.
        tile.HasRim = !(HasGround(x - 1, y) && HasGround(x + 1, y) && HasGround(x, y - 1) && HasGround(x, y + 1));
        SetGroundTileCornerTypes(tile, x, y);
    }
}
