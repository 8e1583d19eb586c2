namespace Plumora.Board;

public class TileObjectFactory : ITileObjectFactory
{
    private const int DefaultBossHealth = 10;
    private const int DefaultBossRedStateHealth = 6;
    private const int Indestructible = -1;

    // Token chances are drawn in percent, both ends included.
    private const int TokenDraws = 101;

    private readonly IGridFeeder m_gridFeeder;
    private readonly GameRandom m_random;
    private readonly CrumbixGameLogic? m_gameLogic;

    public TileObjectFactory(IGridFeeder gridFeeder, GameRandom random, CrumbixGameLogic? gameLogic)
    {
        m_gridFeeder = gridFeeder;
        m_random = random;
        m_gameLogic = gameLogic;
    }

    private int BossHealth => m_gameLogic?.Level.levelParams.bossHP ?? DefaultBossHealth;

    private int BossRedStateHealth => m_gameLogic?.Level.levelParams.bossRedStateHP ?? DefaultBossRedStateHealth;

    /// <summary>The plain colour of a matchable that is dry, in goo or in ice.</summary>
    public static TileObject.Type ConvertTileObjectType(TileObject.Type type) => type switch
    {
        >= TileObject.Type.MatchableInGoo1 and <= TileObject.Type.MatchableInGoo8 =>
            type - TileObject.Type.MatchableInGoo1 + TileObject.Type.Matchable1,
        >= TileObject.Type.DryMatchable1 and <= TileObject.Type.DryMatchable6 =>
            type - TileObject.Type.DryMatchable1 + TileObject.Type.Matchable1,
        >= TileObject.Type.MatchableInIce1 and <= TileObject.Type.MatchableInIce8 =>
            type - TileObject.Type.MatchableInIce1 + TileObject.Type.Matchable1,
        _ => type,
    };

    public static int GetWidth(string name) => name switch
    {
        "Grandhog" => 3,
        "VacuumPig" or "TruffleHog" or "BombNest" => 2,
        _ => 1,
    };

    public static int GetHeight(string name) => name switch
    {
        "VacuumPig" => 3,
        "Grandhog" or "TruffleHog" or "BombNest" => 2,
        _ => 1,
    };

    public TileObject CreateTileObject(int x, int y, TileObject.Type type, bool isRuntime, InitializeParamsBase? initParams)
    {
        TileObject tileObject = CreateTileObject(x, y, type, isRuntime);
        tileObject.Initialize(initParams);
        return tileObject;
    }

    public TileObject CreateTileObject(int x, int y, TileObject.Type type, bool isRuntime) => type switch
    {
        >= TileObject.Type.Matchable1 and <= TileObject.Type.Matchable8 =>
            MarkTokens(new MatchableTileObject(x, y, type)),
        >= TileObject.Type.MatchableRandom and <= TileObject.Type.MatchableRandom3 =>
            new MatchableTileObject(x, y, isRuntime ? ChooseColor(type) : type),
        >= TileObject.Type.Static1 and <= TileObject.Type.StaticFlower => CreateStatic(x, y, type, isRuntime),
        TileObject.Type.Blocker1 => new BreakableTileObject(x, y, type, 1),
        TileObject.Type.Blocker2 => new BreakableTileObject(x, y, type, 2),
        TileObject.Type.Blocker3 => new BreakableTileObject(x, y, type, 3),
        TileObject.Type.Blocker4 => new BreakableTileObject(x, y, type, 2, true),
        >= TileObject.Type.Hero1 and <= TileObject.Type.HeroHuge1 => CreateHero(x, y, type),
        >= TileObject.Type.Enemy1 and <= TileObject.Type.EnemyTurtleCactus => CreateEnemy(x, y, type),
        TileObject.Type.DeflectorLeftDown =>
            new DeflectorTileObject(x, y, type, Indestructible, DirFlags.Right | DirFlags.Up),
        TileObject.Type.DeflectorLeftUp =>
            new DeflectorTileObject(x, y, type, Indestructible, DirFlags.Right | DirFlags.Down),
        TileObject.Type.DeflectorRightDown =>
            new DeflectorTileObject(x, y, type, Indestructible, DirFlags.Up | DirFlags.Left),
        TileObject.Type.DeflectorRightUp =>
            new DeflectorTileObject(x, y, type, Indestructible, DirFlags.Left | DirFlags.Down),
        >= TileObject.Type.MatchableInGoo1 and <= TileObject.Type.MatchableInGoo8
            or >= TileObject.Type.DryMatchable1 and <= TileObject.Type.DryMatchable6
            or >= TileObject.Type.MatchableInIce1 and <= TileObject.Type.MatchableInIce8 =>
            isRuntime ? CreateHeldMatchable(x, y, type) : new MatchableTileObject(x, y, type),
        TileObject.Type.Lava => new ExplodingTileObject(x, y, type, 1, true),
        TileObject.Type.LavaGoo => new ExplodingGooTileObject(x, y, type, 1, true),
        TileObject.Type.Fish => new FishTileObject(x, y, type, FishTileObject.Free),
        TileObject.Type.FishBasket or TileObject.Type.FishBasketChained => CreateCaughtFish(x, y, type, isRuntime),
        >= TileObject.Type.ColoredLava1 and <= TileObject.Type.ColoredLava8 =>
            new ExplodingColoredTileObject(x, y, type, 3, true, false),
        >= TileObject.Type.GemblockMarble1 and <= TileObject.Type.GemblockMarble8 =>
            new ExplodingColoredTileObject(x, y, type, 3, true, true),
        >= TileObject.Type.ExtraMoves1 and <= TileObject.Type.ExtraMoves5 =>
            new ExtraMovesTileObject(x, y, type, 1, type - TileObject.Type.ExtraMoves1 + 1),
        >= TileObject.Type.GrassRollHP1 and <= TileObject.Type.GrassRollHP5 =>
            new GrassRollTileObject(x, y, type, type - TileObject.Type.GrassRollHP1 + 1, true),
        TileObject.Type.Grandhog => new GrandhogTileObject(
            x, y, type, GetWidth("Grandhog"), GetHeight("Grandhog"), BossHealth, BossRedStateHealth),
        TileObject.Type.BombNest => new BombNestTileObject(
            x, y, type, 5, GetWidth("BombNest"), GetHeight("BombNest")),
        TileObject.Type.VacuumPig => new VacuumPigTileObject(
            x, y, type, GetWidth("VacuumPig"), GetHeight("VacuumPig"), BossHealth, BossRedStateHealth),
        TileObject.Type.TruffleHog => new TruffleHogTileObject(
            x, y, type, GetWidth("TruffleHog"), GetHeight("TruffleHog"), BossHealth, BossRedStateHealth),
        _ => new TileObject(x, y, type),
    };

    private TileObject CreateStatic(int x, int y, TileObject.Type type, bool isRuntime) => type switch
    {
        TileObject.Type.Static1 or TileObject.Type.Static2 or TileObject.Type.StaticFlower =>
            new StaticTileObject(x, y, type, 2),
        TileObject.Type.Static3 or TileObject.Type.Static8 => new StaticTileObject(x, y, type, 1),
        TileObject.Type.Static4 => new StaticTileObject(x, y, type, Indestructible),
        TileObject.Type.Static5 or TileObject.Type.Static6 => new StaticTileObject(x, y, type, 3),
        TileObject.Type.Static7 => new StaticTileObject(x, y, type, 2, true),
        TileObject.Type.Static9 => isRuntime
            ? new ContainerTileObject(x, y, type, 1, true, m_gridFeeder.GetRandomMatchableTileObjectType())
            : new StaticTileObject(x, y, type, 1),
        TileObject.Type.StaticHuge1 => new StaticTileObject(x, y, type, 2, 2, 2),
        TileObject.Type.Static10 => new MudTileObject(x, y, type, 1),
        TileObject.Type.Static11 => new GooTileObject(x, y, type, 1),
        TileObject.Type.StaticMushroom => new MushroomTileObject(x, y, type, 1),
        _ => new TileObject(x, y, type),
    };

    private static TileObject CreateHero(int x, int y, TileObject.Type type) => type switch
    {
        TileObject.Type.Hero1 => new HeroTileObject(x, y, type, 0),
        TileObject.Type.Hero2 => new HeroTileObject(x, y, type, 1),
        TileObject.Type.Hero3 => new HeroFourDirectionTileObject(x, y, type, 0),
        TileObject.Type.Hero4 => new HeroSmartTargetTileObject(x, y, type, 0),
        TileObject.Type.HeroHuge1 => new HeroTileObject(x, y, type, 2, 2, 0),
        _ => new ChargingBoosterTileObject(x, y, type),
    };

    private static TileObject CreateEnemy(int x, int y, TileObject.Type type) => type switch
    {
        TileObject.Type.Enemy1 => new LizardTileObject(x, y, type),
        TileObject.Type.Enemy2 => new TurtleTileObject(x, y, type),
        TileObject.Type.Enemy3 => new FrogTileObject(x, y, type),
        TileObject.Type.Enemy4 => new SnakeTileObject(x, y, type),
        TileObject.Type.Enemy5 => new FishingLizardTileObject(x, y, type),
        TileObject.Type.Enemy10 => new LavaLizardTileObject(x, y, type),
        TileObject.Type.Enemy12 => new TurtleFlatTileObject(x, y, type),
        TileObject.Type.Enemy13 => new StaticLizardTileObject(x, y, type),
        TileObject.Type.EnemyWaterFrog => new WaterFrogTileObject(x, y, type),
        _ => new TurtleCactusTileObject(x, y, type),
    };

    private static MatchableTileObject CreateHeldMatchable(int x, int y, TileObject.Type type)
    {
        TileObject.Type color = ConvertTileObjectType(type);
        if (TileObject.IsMatchableInGooType(type))
        {
            return new MatchableTileObject(x, y, color, false, true, false);
        }

        return TileObject.IsMatchableInIceType(type)
            ? new MatchableTileObject(x, y, color, true, false, true)
            : new MatchableTileObject(x, y, color) { IsDry = true };
    }

    private static FishTileObject CreateCaughtFish(int x, int y, TileObject.Type type, bool isRuntime)
    {
        if (!isRuntime)
        {
            return new FishTileObject(x, y, type, FishTileObject.InBasket);
        }

        bool isChained = type == TileObject.Type.FishBasketChained;
        return new FishTileObject(x, y, TileObject.Type.Fish, isChained ? FishTileObject.Chained : FishTileObject.InBasket);
    }

    private TileObject.Type ChooseColor(TileObject.Type type) => type == TileObject.Type.MatchableRandom
        ? m_gridFeeder.GetWeightedTileObjectType(true, 0, false, -1)
        : m_gridFeeder.GetRandomMatchableTileObjectType(type);

    private MatchableTileObject MarkTokens(MatchableTileObject piece)
    {
        if (m_gameLogic is not { } logic)
        {
            return piece;
        }

        if (logic.IsTokensOn)
        {
            piece.IsCollectToken = DrawToken(logic.CurrentTokenWeight * 100f);
        }

        if (logic.IsRaidOn)
        {
            piece.IsCollectRaidToken = DrawToken(logic.CurrentRaidTokenWeight);
        }

        if (logic.IsBingoTokensOn && logic.CurrentBingoTokensCreated < logic.CurrentBingoTokenMaximum
            && !piece.IsCollectToken && !piece.IsCollectRaidToken && !piece.IsInIce
            && DrawToken(logic.CurrentBingoTokenWeight * 100f))
        {
            piece.IsCollectBingoToken = true;
            logic.CurrentBingoTokensCreated++;
        }

        return piece;
    }

    private bool DrawToken(float percent) => percent >= m_random.NextInt(TokenDraws);
}
