namespace Plumora.Board;

public partial class TileObject
{
    /// <summary>Every kind of piece. Level files name the values by their text.</summary>
    public enum Type
    {
        Empty = 0,
        Matchable1 = 3, // shell
        Matchable2 = 4, // plum
        Matchable3 = 5, // leaf
        Matchable4 = 6, // star
        Matchable5 = 7, // berry
        Matchable6 = 8, // orange
        Matchable7 = 9, // blossom
        Matchable8 = 10, // pebble
        MatchableRandom = 11,
        MatchableRandom1 = 12,
        MatchableRandom2 = 13,
        MatchableRandom3 = 14,
        Static1 = 100, // crate, two hits
        Static2 = 101, // stone, two hits
        Static3 = 102, // crate, one hit
        Static4 = 103, // rock that nothing breaks
        Static5 = 104, // crate, three hits
        Static6 = 105, // stone, three hits
        Static7 = 106, // reinforced crate, two hits
        Static8 = 107, // stone, one hit
        Static9 = 108, // container with a random colour
        StaticRandom = 109,
        StaticHuge1 = 110, // large block of two by two cells
        Static10 = 111, // mud
        Static11 = 112, // goo
        StaticMushroom = 113,
        StaticFlower = 114,
        Blocker1 = 150, // coconut, one hit
        Blocker2 = 151, // coconut, two hits
        Blocker3 = 152, // coconut, three hits
        Blocker4 = 153, // cask
        Hero1 = 200, // Pyrra, from four in a row
        Hero2 = 201, // Thudra, from five in a row
        Hero3 = 202, // Vexel, from a corner
        Hero4 = 203, // Glint, from a square
        HeroChargingBooster = 204, // clears the colour that it is moved onto
        HeroHuge1 = 205, // Hulvar, dropped by the player
        Enemy1 = 300, // lizard
        Enemy2 = 301, // armoured turtle
        Enemy3 = 302, // frog
        Enemy4 = 303, // snake
        Enemy5 = 304, // fishing lizard
        Enemy10 = 305, // lava lizard
        Enemy12 = 306, // flat turtle, which carries a piece over the water
        Enemy13 = 307, // lizard that stays where it is
        EnemyWaterFrog = 308,
        EnemyTurtleCactus = 309,
        DeflectorLeftDown = 400,
        DeflectorLeftUp = 401,
        DeflectorRightDown = 402,
        DeflectorRightUp = 403,
        MatchableInGoo1 = 500,
        MatchableInGoo2 = 501,
        MatchableInGoo3 = 502,
        MatchableInGoo4 = 503,
        MatchableInGoo5 = 504,
        MatchableInGoo6 = 505,
        MatchableInGoo7 = 506,
        MatchableInGoo8 = 507,
        Lava = 600,
        LavaGoo = 601,
        Fish = 700,
        FishBasket = 701,
        FishBasketChained = 702,
        DryMatchable1 = 900,
        DryMatchable2 = 901,
        DryMatchable3 = 902,
        DryMatchable4 = 903,
        DryMatchable5 = 904,
        DryMatchable6 = 905,
        MatchableInIce1 = 950,
        MatchableInIce2 = 951,
        MatchableInIce3 = 952,
        MatchableInIce4 = 953,
        MatchableInIce5 = 954,
        MatchableInIce6 = 955,
        MatchableInIce7 = 956,
        MatchableInIce8 = 957,
        ColoredLava1 = 1000,
        ColoredLava2 = 1001,
        ColoredLava3 = 1002,
        ColoredLava4 = 1003,
        ColoredLava5 = 1004,
        ColoredLava6 = 1005,
        ColoredLava7 = 1006,
        ColoredLava8 = 1007,
        Hammer = 1008,
        GemblockMarble1 = 1050,
        GemblockMarble2 = 1051,
        GemblockMarble3 = 1052,
        GemblockMarble4 = 1053,
        GemblockMarble5 = 1054,
        GemblockMarble6 = 1055,
        GemblockMarble7 = 1056,
        GemblockMarble8 = 1057,
        ExtraMoves1 = 1100,
        ExtraMoves2 = 1101,
        ExtraMoves3 = 1102,
        ExtraMoves4 = 1103,
        ExtraMoves5 = 1104,
        GrassRollHP1 = 1200,
        GrassRollHP2 = 1201,
        GrassRollHP3 = 1202,
        GrassRollHP4 = 1203,
        GrassRollHP5 = 1204,
        Grandhog = 1300,
        BombNest = 1400,
        VacuumPig = 1500,
        TruffleHog = 1600,
    }

    public enum ChangeType
    {
        None = 0,
        AddedGoo = 1,
        Dried = 2,
        Undried = 3,
        ZChanged = 4,
        EnemyStunned = 5,
        EnemyStunUpdated = 6,
        EnemyUnstunned = 7,
        EnemyDamaged = 8,
        EnemyPreparingForAttack = 9,
        EnemyHide = 10,
        EnemyIdle = 11,
        IceDamaged = 12,
        LuggageDropped = 13,
        BossDamaged = 14,
    }

    public enum DisposeReasons
    {
        Unknown = 0,
        Match = 1,
        Damage = 2,
        Hero = 3,
        Eaten = 4,
        ChargingBooster = 5,
        Drown = 6,
        CoveredInSnow = 7,
        ExplodedByLavaLizard = 8,
        SmashedByFruitBat = 9,
        ExplodedByLava = 10,
        SmashedByHulvar = 11,
        CatchedByFishingLizard = 12,
        FishRescued = 13,
        DestroyedByWater = 14,
        Mushroom = 15,
        LevelFactory = 16,
        Hammer = 17,
        ColorRemover = 18,
        DestroyedByGrandhog = 19,
        DestroyedByVacuumPig = 20,
        DestroyedByTruffleHog = 21,
    }

    public enum MoveReasons
    {
        Unknown = 0,
        Cascading = 1,
        SelfMoved = 2,
        MovedByEnemy = 3,
        MovedByWater = 4,
        MovedByWaterVortex = 5,
        MovedByPlayer = 6,
        HeroLaunching = 7,
        HeroJumping = 8,
        PortalMoved = 9,
    }

    public enum Creators
    {
        Unknown = 0,
        SnowLizard = 1,
        HeroLaunching = 2,
        Match = 3,
        PreGameBooster = 4,
        Booster = 5,
        LevelEndExtraBooster = 6,
        Streak = 7,
        SpawnedByBoss = 8,
    }

    public static bool IsMatchableType(Type type) => type is >= Type.Matchable1 and <= Type.MatchableRandom3;

    /// <summary>The flower never moves either, but doesn't count as a static kind.</summary>
    public static bool IsStaticType(Type type) => type is >= Type.Static1 and <= Type.StaticMushroom;

    public static bool IsMovableBlocker(Type type) => type is >= Type.Blocker1 and <= Type.Blocker4;

    /// <summary>The birds that fly; the charging booster isn't one of them.</summary>
    public static bool IsHeroType(Type type) => type is >= Type.Hero1 and <= Type.Hero4 or Type.HeroHuge1;

    public static bool IsEnemyType(Type type) => type is >= Type.Enemy1 and <= Type.EnemyTurtleCactus;
    public static bool IsMatchableInGooType(Type type) => type is >= Type.MatchableInGoo1 and <= Type.MatchableInGoo8;
    public static bool IsLavaType(Type type) => type is Type.Lava or Type.LavaGoo;
    public static bool IsDuck(Type type) => type is Type.Fish or Type.FishBasket;
    public static bool IsMatchableInIceType(Type type) => type is >= Type.MatchableInIce1 and <= Type.MatchableInIce8;
    public static bool IsColoredLava(Type type) => type is >= Type.ColoredLava1 and <= Type.ColoredLava8;
    public static bool IsGemblockMarble(Type type) => type is >= Type.GemblockMarble1 and <= Type.GemblockMarble8;
    public static bool IsExtraMoves(Type type) => type is >= Type.ExtraMoves1 and <= Type.ExtraMoves5;
    public static bool IsGrassRoll(Type type) => type is >= Type.GrassRollHP1 and <= Type.GrassRollHP5;
}
