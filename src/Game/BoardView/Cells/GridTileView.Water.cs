/*
 * Draws the water cells of the board. UpdateWaterSprite picks one main picture from the four side
 * neighbours, and from the diagonals where they matter, then copies the ripples into the cell and
 * lets AddShoreCorners add small pictures for hollow corners that the main one leaves out. Both
 * choices go through IsWater, which reads the level's grid, so the grid must be filled by then.
 * The result is a snapshot: nothing here redraws a cell when a neighbour changes later.
 */
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>Water joins the water beside it; its shore depends on all eight neighbours.</summary>
public sealed partial class GridTileView
{
    public Template? m_waterRipples;
    public Template? m_particlesWaterVortex;
    public Sprite? m_spriteWaterNoBorder;
    /// <summary>
    /// These four are for water on all four sides with land at the corner named; the plain one
    /// above is for water all round.
    /// </summary>
    public Sprite? m_spriteWaterNoBorderLeftTop;
    public Sprite? m_spriteWaterNoBorderLeftBottom;
    public Sprite? m_spriteWaterNoBorderRightTop;
    public Sprite? m_spriteWaterNoBorderRightBottom;
    public Sprite? m_spriteWaterSingle;
    public Sprite? m_spriteWaterOnlyLeftBorder;
    public Sprite? m_spriteWaterOnlyRightBorder;
    public Sprite? m_spriteWaterOnlyTopBorder;
    public Sprite? m_spriteWaterOnlyBottomBorder;
    public Sprite? m_spriteWaterOnlyLeftBottomBorder;
    public Sprite? m_spriteWaterOnlyLeftTopBorder;
    public Sprite? m_spriteWaterOnlyRightBottomBorder;
    public Sprite? m_spriteWaterOnlyRightTopBorder;
    public Sprite? m_spriteWaterVertical;
    public Sprite? m_spriteWaterHorizontal;
    public Sprite? m_spriteWaterCornerTopLeft;
    public Sprite? m_spriteWaterCornerTopRight;
    public Sprite? m_spriteWaterCornerDownLeft;
    public Sprite? m_spriteWaterCornerDownRight;
    public Sprite? m_spriteWaterDeadEndLeft;
    public Sprite? m_spriteWaterDeadEndRight;
    public Sprite? m_spriteWaterDeadEndTop;
    public Sprite? m_spriteWaterDeadEndBottom;

    /// <summary>
    /// Rows count upwards: up is y + 1 and down is y - 1.
    /// </summary>
    private bool IsWaterLeft => IsWater(-1, 0);
    private bool IsWaterRight => IsWater(1, 0);
    private bool IsWaterUp => IsWater(0, 1);
    private bool IsWaterDown => IsWater(0, -1);
    private bool IsWaterLeftTop => IsWater(-1, 1);
    private bool IsWaterLeftDown => IsWater(-1, -1);
    private bool IsWaterRightTop => IsWater(1, 1);
    private bool IsWaterRightDown => IsWater(1, -1);

    private void SpawnWaterVortex() => m_particlesWaterVortex.CopyAt(Transform.Position)?.SetParent(Object);

    /// <summary>
    /// Each call adds new objects and removes none, so a second call would stack another set of
    /// ripples and shore corners on the cell.
    /// </summary>
    private void UpdateWaterSprite()
    {
        if (SpriteMain != null)
            SpriteMain.Sprite = ChooseWaterSprite();
        m_waterRipples.CopyAt(Transform.Position)?.SetParent(Object);
        AddShoreCorners();
    }

    /// <summary>
    /// The water pictures know one hollow corner at most; where land reaches in at others, it gets a picture of its own.
    /// </summary>
    private void AddShoreCorners()
    {
        bool isLeft = IsWaterLeft, isRight = IsWaterRight, isUp = IsWaterUp, isDown = IsWaterDown;
        int waterSides = (isLeft ? 1 : 0) + (isRight ? 1 : 0) + (isUp ? 1 : 0) + (isDown ? 1 : 0);
        // With two adjoining water sides, ChooseWaterSprite has a picture for either state of the
        // corner between them. With two opposite sides, or fewer than two, there is no hollow
        // corner.
        if (waterSides < 3)
            return;
        // With water on four sides the main picture already shows the first land corner, so one is
        // passed over. With three sides it shows none, so nothing is passed over.
        int drawn = waterSides == 4 ? 1 : 0;
        // Keep these calls in the order in which ChooseWaterSprite tests the diagonals, or the
        // corner passed over would not be the one in the main picture.
        Add(isLeft && isUp && !IsWaterLeftTop, "left_top");
        Add(isLeft && isDown && !IsWaterLeftDown, "left_bottom");
        Add(isRight && isUp && !IsWaterRightTop, "right_top");
        Add(isRight && isDown && !IsWaterRightDown, "right_bottom");

        void Add(bool isLand, string corner)
        {
            // The count falls only for land corners. With four water sides and land at left_top
            // and right_bottom, left_top lowers it from 1 to 0 and adds nothing; right_bottom then
            // finds 0 and gets its picture.
            if (isLand && drawn-- <= 0)
                new SceneObject("Shore", Object).Add(new Picture { Sprite = Pictures.Get("cells/water_shore_" + corner) });
        }
    }

    /// <summary>
    /// Names tell where the land is: water only below gives DeadEndTop, water right and below gives
    /// a top left picture. In that case the diagonal decides between the border alone and the
    /// corner with land in its hollow.
    /// </summary>
    private Sprite? ChooseWaterSprite() => (IsWaterLeft, IsWaterRight, IsWaterUp, IsWaterDown) switch
    {
        (false, false, false, false) => m_spriteWaterSingle,
        (false, false, false, true) => m_spriteWaterDeadEndTop,
        (false, false, true, false) => m_spriteWaterDeadEndBottom,
        (false, false, true, true) => m_spriteWaterVertical,
        (false, true, false, false) => m_spriteWaterDeadEndLeft,
        (true, false, false, false) => m_spriteWaterDeadEndRight,
        (true, true, false, false) => m_spriteWaterHorizontal,
        (false, true, false, true) => IsWaterRightDown ? m_spriteWaterOnlyLeftTopBorder : m_spriteWaterCornerTopLeft,
        (true, false, false, true) => IsWaterLeftDown ? m_spriteWaterOnlyRightTopBorder : m_spriteWaterCornerTopRight,
        (false, true, true, false) => IsWaterRightTop ? m_spriteWaterOnlyLeftBottomBorder : m_spriteWaterCornerDownLeft,
        (true, false, true, false) => IsWaterLeftTop ? m_spriteWaterOnlyRightBottomBorder : m_spriteWaterCornerDownRight,
        (false, true, true, true) => m_spriteWaterOnlyLeftBorder,
        (true, false, true, true) => m_spriteWaterOnlyRightBorder,
        (true, true, false, true) => m_spriteWaterOnlyTopBorder,
        (true, true, true, false) => m_spriteWaterOnlyBottomBorder,
        (true, true, true, true) =>
            !IsWaterLeftTop ? m_spriteWaterNoBorderLeftTop
            : !IsWaterLeftDown ? m_spriteWaterNoBorderLeftBottom
            : !IsWaterRightTop ? m_spriteWaterNoBorderRightTop
            : !IsWaterRightDown ? m_spriteWaterNoBorderRightBottom
            : m_spriteWaterNoBorder,
    };

    /// <summary>
    /// Needs Tile to be set. Without a level or a grid the neighbour counts as Inactive.
    /// </summary>
    private bool IsWater(int dx, int dy) =>
        GridTile.IsWaterOrWaterVortex(LevelManager.Instance?.Grid?.GetTileType(Tile!.X + dx, Tile.Y + dy) ?? GridTile.Type.Inactive);
}
