using System.Text.Json.Serialization;

namespace Plumora.Board;

/// <summary>The layout of a level. Cells are listed row by row from the bottom, each by indexes into the name tables.</summary>
public sealed partial class LevelData
{
    public int width;

    /// <summary>Includes the <see cref="gridFeederHeight"/> rows at the top, which aren't part of the board.</summary>
    public int height;

    public int gridFeederHeight;
    public string[] tileTypes = [];
    public int[][] tiles = [];
    public string[] tileObjectTypes = [];
    public int[][] tileObjects = [];
    public LevelRandomTile[]? randomTiles;
    public string[]? startPortals;
    public string[]? endPortals;
    public string? bossName;
    public string[]? bossPositions;
    public string[]? bombNestPositions;
    public string[][]? bombNestEggsColors;
    public string? preSessionBooster;
    public string? gridTile;
    public string? background;
    public string? tutorialScript;
    public bool bouncerDisabled;

    [JsonIgnore]
    public int[][] Tiles => tiles;

    [JsonIgnore]
    public int[][] TileObjects => tileObjects;
}
