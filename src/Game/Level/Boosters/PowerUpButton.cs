/*
 * Decides where the big bird may be dropped and what a drop costs. FindTarget may redirect the
 * cell under the finger, CanLandOn judges a cell by its pieces and its ground, and
 * SetGridHighlight marks it. Use then spends one booster and hands the cell to the level, while
 * OnMissed just restores the button and the cursor.
 */
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Player;

namespace Plumora.Game.Level;

/// <summary>Drops the big bird onto a cell. He clears it, and leaves a smaller bird there for the player to launch.</summary>
public sealed partial class PowerUpButton : IngameBoosterButton
{
    private const string IntroductionLevel = "c_hulvar";

    /// <summary>
    /// In the introduction level a drop on (2, 3) is moved here, provided that the bird can land
    /// here. A drop outside the board, such as (-1, 3), keeps its cell, which CanLandOn refuses.
    /// </summary>
    private static readonly IntVec2 s_cellOfIntroduction = new(4, 8);

    private HammerButton? m_hammerButton;

    public SceneObject m_hulvar = null!;

    public override Inventory.ItemTypes BoosterType => Inventory.ItemTypes.BoosterHulvar;

    protected override string NameId => "TID_BOOSTER_INGAMETHUDRA_NAME";

    /// <summary>
    /// Both conditions ask the hammer's button, not this one. Until OnFirstRun has found that
    /// button it is null, and the answer is false.
    /// </summary>
    protected override bool IsBusy => m_hammerButton is { IsAnimatingHammer: true } or { IsPlacing: true };

    public override int GetBoosterCount() => Inventory.Instance?.GetBoosterHulvar() ?? 0;

    protected override void OnFirstRun()
    {
        base.OnFirstRun();
        m_hammerButton = GameHUD.Instance?.m_hammerPowerUpButton;
    }

    protected override void OnDragStarted() => m_hulvar.Get<Figure>()!.SetAnimation(0, "FALL", true);

    /// <summary>Wherever on the board a newcomer lets him go, he finds the cell that the lesson goes on with.</summary>
    protected override IntVec2 FindTarget(IntVec2 cell) =>
        GameManager.Instance is { IsLevelStartedByMe: true, CurrentLevelName: IntroductionLevel } && Level?.Tutorial != null
            && View is { } view && cell.x >= 0 && cell.y >= 0 && cell.x < view.Width && cell.y < view.Height && CanLandOn(s_cellOfIntroduction)
                ? s_cellOfIntroduction
                : cell;

    protected override void Use(IntVec2 cell)
    {
        Interactable = true;
        HideCursorSoon();
        // The level hears of the cell only if the booster could be spent. The button and the
        // cursor are restored before that, so a failed Spend doesn't leave them stuck.
        if (Spend())
            Level!.PlacingPowerUpCompleted(cell);
    }

    protected override void OnMissed()
    {
        Interactable = true;
        HideCursorSoon();
    }

    public override bool CanLandOn(IntVec2 cell)
    {
        if (Grid is not { } grid || View is not { } view || cell.x < 0 || cell.y < 0 || cell.x >= view.Width || cell.y >= view.Height)
            return false;
        int count = grid.GetTileObjectCount(cell.x, cell.y);
        // A grass roll rules the cell out only when something lies beneath it; one that lies alone
        // goes on to the checks below.
        if (count >= 2 && grid.GetTopTileObject(cell.x, cell.y) is { } top && TileObject.IsGrassRoll(top.TileObjectType))
            return false;
        for (int z = 0; z < count; z++)
        {
            // One bad piece at any height spoils the cell. A turtle is judged by its luggage
            // alone, and a static piece is refused at Health -1 but not at Health 1.
            if (!IsGoodTileObject(grid.GetTileObject(cell.x, cell.y, z)))
                return false;
        }

        // An empty cell skips the loop, so its ground alone decides.
        return IsGoodTile(grid.GetTileType(cell.x, cell.y));
    }

    /// <summary>He clears nearly everything away. Others of his kind, and what can't be harmed or mustn't, he respects.</summary>
    private static bool IsGoodTileObject(TileObject? piece) => piece switch
    {
        null => true,
        TurtleFlatTileObject turtle => IsGoodTileObject(turtle.Luggage),
        { IsHero: true } or { IsBoss: true } or { IsStatic: true, Health: -1 } => false,
        _ => piece.TileObjectType is not (TileObject.Type.Fish or TileObject.Type.FishBasket or TileObject.Type.FishBasketChained or TileObject.Type.BombNest),
    };

    private static bool IsGoodTile(GridTile.Type type) =>
        type is not (GridTile.Type.Inactive or GridTile.Type.PassThrough or GridTile.Type.PassThroughPit) && !GridTile.IsSpawner(type);

    protected override void SetGridHighlight(IntVec2 cell, bool isOn)
    {
        if (Grid?.GetTile(cell.x, cell.y) is { } tile)
            View!.GetTileView(tile)?.SetHighlight(isOn, TileObject.Type.Hero2, true, -1);
    }
}
