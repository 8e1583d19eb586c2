namespace Plumora.Board;

/// <summary>What a jumping bird is going to land on: a piece or a bare cell.</summary>
public class SmartTarget
{
    public TileObject? smartTargetTileObject;
    public IGridTile? smartTargetTile;

    public bool HasSmartTarget => HasSmartTargetTileObject || HasSmartTargetTile;

    public bool HasSmartTargetTileObject => smartTargetTileObject is not null;

    public bool HasSmartTargetTile => smartTargetTile is not null;

    public int SmartTargetX => smartTargetTileObject?.X ?? smartTargetTile?.X ?? 0;

    public int SmartTargetY => smartTargetTileObject?.Y ?? smartTargetTile?.Y ?? 0;

    public int SmartTargetZ => smartTargetTileObject?.Z ?? 0;

    public void Reset()
    {
        smartTargetTileObject = null;
        smartTargetTile = null;
    }

    /// <summary>Reserves the cell, so that no other bird of this turn chooses it.</summary>
    public void TargetSmartTarget(IGameLogic gameLogic)
    {
        var tile = smartTargetTileObject is { } target
            ? gameLogic.Grid.GetTile(target.X, target.Y)
            : smartTargetTile;
        if (tile is not null)
        {
            tile.IsSmartTargeted = true;
        }
    }

    public void ReleaseSmartTarget()
    {
        smartTargetTileObject?.SmartTargetDamageDone();
        smartTargetTile?.SmartTargetDamageDone();
    }
}
