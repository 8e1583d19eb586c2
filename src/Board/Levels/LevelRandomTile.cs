/*
 * Carries the settings of one random tile entry in a layout, with a one-line text form.
 */
namespace Plumora.Board;

public sealed class LevelRandomTile
{
    public string? type;
    public int maxPerTurn;
    public int spawnChance;
    public int startCount;

    public override string ToString() =>
        $"type {type} maxPerTurn {maxPerTurn} spawnChance {spawnChance} startCount {startCount}";
}
