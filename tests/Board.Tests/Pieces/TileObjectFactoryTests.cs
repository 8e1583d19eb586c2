using static Plumora.Board.TileObject;
using Type = Plumora.Board.TileObject.Type;

namespace Plumora.Board;

public class TileObjectFactoryTests
{
    private static readonly TileObjectFactory s_factory = new(new QuietRules(), new GameRandom(1), null);

    [Theory]
    [InlineData(Type.MatchableRandom, typeof(MatchableTileObject), Type.Matchable2, 1, 1)]
    [InlineData(Type.MatchableRandom3, typeof(MatchableTileObject), Type.Matchable6, 1, 1)]
    [InlineData(Type.MatchableInGoo4, typeof(MatchableTileObject), Type.Matchable4, 1, 1)]
    [InlineData(Type.DryMatchable6, typeof(MatchableTileObject), Type.Matchable6, 1, 1)]
    [InlineData(Type.Static4, typeof(StaticTileObject), Type.Static4, -1, 1)]
    [InlineData(Type.Static9, typeof(ContainerTileObject), Type.Static9, 1, 1)]
    [InlineData(Type.StaticRandom, typeof(TileObject), Type.StaticRandom, 1, 1)]
    [InlineData(Type.StaticHuge1, typeof(StaticTileObject), Type.StaticHuge1, 2, 4)]
    [InlineData(Type.StaticMushroom, typeof(MushroomTileObject), Type.StaticMushroom, 1, 1)]
    [InlineData(Type.StaticFlower, typeof(StaticTileObject), Type.StaticFlower, 2, 1)]
    [InlineData(Type.Blocker4, typeof(BreakableTileObject), Type.Blocker4, 2, 1)]
    [InlineData(Type.HeroHuge1, typeof(HeroTileObject), Type.HeroHuge1, 1, 4)]
    [InlineData(Type.HeroChargingBooster, typeof(ChargingBoosterTileObject), Type.HeroChargingBooster, 1, 1)]
    [InlineData(Type.EnemyTurtleCactus, typeof(TurtleCactusTileObject), Type.EnemyTurtleCactus, 1, 1)]
    [InlineData(Type.FishBasketChained, typeof(FishTileObject), Type.Fish, 2, 1)]
    [InlineData(Type.FishBasket, typeof(FishTileObject), Type.Fish, 1, 1)]
    [InlineData(Type.GemblockMarble8, typeof(ExplodingColoredTileObject), Type.GemblockMarble8, 3, 1)]
    [InlineData(Type.GrassRollHP3, typeof(GrassRollTileObject), Type.GrassRollHP3, 3, 1)]
    [InlineData(Type.BombNest, typeof(BombNestTileObject), Type.BombNest, 5, 4)]
    [InlineData(Type.Grandhog, typeof(GrandhogTileObject), Type.Grandhog, 1, 6)]
    [InlineData(Type.VacuumPig, typeof(VacuumPigTileObject), Type.VacuumPig, 1, 6)]
    [InlineData(Type.Hammer, typeof(TileObject), Type.Hammer, 1, 1)]
    public void MakesEachKind(Type type, System.Type kind, Type playedType, int health, int cells)
    {
        TileObject piece = s_factory.CreateTileObject(2, 3, type, true);
        Assert.Equal(
            (kind, playedType, health, cells, 2, 3),
            (piece.GetType(), piece.TileObjectType, piece.Health, piece.Width * piece.Height, piece.X, piece.Y));
    }

    [Fact]
    public void EveryKindCanBeMadeBothWays()
    {
        foreach (Type type in Enum.GetValues<Type>())
        {
            Assert.False(s_factory.CreateTileObject(0, 0, type, true).IsDisposed);
            Assert.Equal(type, s_factory.CreateTileObject(0, 0, type, false, null).TileObjectType);
        }
    }

    [Fact]
    public void ABossWithoutALevelHasTheUsualHealth()
    {
        BossTileObject boss = (BossTileObject)s_factory.CreateTileObject(0, 0, Type.Grandhog, true);
        Assert.Equal((10, 6, 3, 2), (boss.CurrentHP, boss.RedStateHP, boss.Width, boss.Height));
    }

    [Theory]
    [InlineData(Type.MatchableInIce8, Type.Matchable8)]
    [InlineData(Type.DryMatchable6, Type.Matchable6)]
    [InlineData(Type.MatchableInGoo1, Type.Matchable1)]
    [InlineData(Type.ColoredLava1, Type.ColoredLava1)]
    public void TellsThePlainColor(Type type, Type expected) =>
        Assert.Equal(expected, TileObjectFactory.ConvertTileObjectType(type));

    [Fact]
    public void MarksTokensByOneDrawForEachRunningEvent()
    {
        CrumbixGameLogic logic = new(new Level { levelParams = new LevelParams(), data = new LevelData() }, 3, 3, 1)
        {
            IsTokensOn = true,
            CurrentTokenWeight = 0.25f,
            IsBingoTokensOn = true,
            CurrentBingoTokenWeight = 0.5f,
            CurrentBingoTokenMaximum = 4,
        };
        GameRandom draws = new(77);
        TileObjectFactory factory = new(new QuietRules(), new GameRandom(77), logic);

        int bingoTokens = 0;
        for (int i = 0; i < 100; i++)
        {
            TileObject piece = factory.CreateTileObject(0, 0, Type.Matchable1, true);
            bool isCollect = draws.NextInt(101) <= 25;
            bool isBingo = !isCollect && bingoTokens < 4 && draws.NextInt(101) <= 50;
            bingoTokens += isBingo ? 1 : 0;
            Assert.Equal((isCollect, isBingo, false), (piece.IsCollectToken, piece.IsCollectBingoToken, piece.IsCollectRaidToken));
        }

        Assert.Equal((4, 4), (bingoTokens, logic.CurrentBingoTokensCreated));
    }
}
