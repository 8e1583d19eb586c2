/*
 * Holds a level's rules as plain fields with defaults for what isn't given. LevelObjectives.Create
 * reads the goal list and the flags after it, and turns each flag that is set into goals of its
 * own.
 */
namespace Plumora.Board;

/// <summary>The rules of a level.</summary>
public sealed class LevelParams
{
    public int turns;

    /// <summary>The authored moves, before anything adjusts <see cref="turns"/>.</summary>
    public int origTurns;

    /// <summary>
    /// Null means no listed goals; the flags below can still add some.
    /// </summary>
    public LevelObjective[]? objectives;
    public bool killAllEnemies;
    public bool destroyAllMud;
    public bool spreadAllGrass;
    public bool spreadPartGrass;
    /// <summary>
    /// Becomes the goal's count unchanged, and only if spreadPartGrass is set.
    /// </summary>
    public int spreadPartGrassValue;
    public bool rescueAllFishes;
    public bool destroyAllGoo;
    public bool killAllMushrooms;
    public bool destroyAllFlowers;
    public bool destroyAllReinforcedCrates;
    public bool destroyAllColoredLava;
    public int bossHP = 10;
    public int bossRedStateHP = 6;
    /// <summary>
    /// Empty by default, not null, unlike the optional arrays here.
    /// </summary>
    public TileObjectWeight[] tileObjectWeights = [];
    public SpawnerWeight[] spawnerWeights = [];
    public bool useWideSeeds;

    /// <summary>A negative value fixes the seed.</summary>
    public int initialSeed = 123456;

    public int[]? initialSeedList;
    public TileObjectSpot[]? predefinedBoosters;
    public bool disablePyrra;
    public bool disableVexel;
    public bool disableThudra;
    public bool disableGlint;
    public bool disablePreGamePyrraAndVexel;
    public bool disablePreGameThudra;
    public bool disablePreGamePyrraVexelThudra;
    public int[]? predefinedEnemyMoves;
    public LevelDifficultyGroups difficultyGroup = LevelDifficultyGroups.Average;
}
