namespace Plumora.Board;

public class LevelTests
{
    [Fact]
    public void MissingKeysKeepTheirDefaults()
    {
        var level = Level.Parse("""{ "levelParams": { "tileObjectWeights": [ { "tileObjectType": "Matchable3" } ] }, "data": {} }""", "shore")!;
        var levelParams = level.levelParams;
        Assert.Equal(
            (10, 6, 123456, LevelDifficultyGroups.Average, "shore"),
            (levelParams.bossHP, levelParams.bossRedStateHP, levelParams.initialSeed, levelParams.difficultyGroup, level.assetName));
        var weight = levelParams.tileObjectWeights[0];
        Assert.Equal((1, -1, -1, true, false, 0), (weight.weight, weight.maxPerTurn, weight.maxPerLevel, weight.enabledOnStart, weight.IsMinMaxInUse, weight.GetValidMin()));
        Assert.Null(Level.Parse(" "));
    }

    [Fact]
    public void ALevelSurvivesItsText()
    {
        const string board = "# # #/Spawner2:. 4+Enemy1 ?/Static1 ice2 -";
        var level = TestLevel.Create(board);
        Assert.Equal(level.ToText(), Level.Parse(level.ToText(), "test")!.ToText());
    }

    [Theory]
    [InlineData("{", "can't be read")]
    [InlineData("""{ "levelParams": { "difficultyGroup": "Silly" }, "data": {} }""", "can't be read")]
    [InlineData("""{ "levelParams": { "tileObjectWeights": [ { "tileObjectType": "Matchable1, Matchable2" } ] }, "data": {} }""", "can't be read")]
    [InlineData("""{ "levelParams": { "spawnerWeights": [ { "tileObjectWeights": [ null ] } ] }, "data": {} }""", "lists nothing")]
    [InlineData("""{ "levelParams": {}, "data": { "bombNestEggsColors": [ [ null ] ] } }""", "lists nothing")]
    [InlineData("""{ "levelParams": null, "data": {} }""", "no parameters")]
    [InlineData("""{ "levelParams": { "tileObjectWeights": [ { "tileObjectType": "DryMatchable2", "minTotal": 1 } ] }, "data": {} }""", "least number of DryMatchable2")]
    [InlineData("""{ "levelParams": { "spawnerWeights": [ { "tileObjectWeights": [ { "tileObjectType": "MatchableInIce1", "minTotal": 2 } ] } ] }, "data": {} }""", "least number of MatchableInIce1")]
    public void ABrokenFileSaysSo(string text, string message) =>
        Assert.Contains(message, Assert.Throws<LevelException>(() => Level.Parse(text)).Message);

    [Theory]
    [InlineData("moves\nboard\n1 2", "The line \"moves\": something is missing in it.")]
    [InlineData("where k Blocker1\nboard\n1 2", "The line \"where k Blocker1\": something is missing in it.")]
    [InlineData("goals mud, 1*20\nboard\n1 2", "The line \"goals mud, 1*20\": There is no piece named \"mud,\".")]
    [InlineData("board\n1 2\n3\n1 2", "Row 2 from the top has 1, the one below it 2.")]
    public void AFaultInAMapNamesItsLine(string text, string message) =>
        Assert.Contains(message, Assert.Throws<LevelException>(() => LevelMap.Parse(text, "shore")).Message);

    public static TheoryData<string, Action<Level>> ImpossibleLevels => new()
    {
        { "too few tileObject types", level => level.levelParams.tileObjectWeights = level.levelParams.tileObjectWeights[..2] },
        { "matchables in ice", level => level.levelParams.tileObjectWeights[0].tileObjectType = TileObject.Type.MatchableInIce1 },
        { "can not generate match possibility", level => Array.Fill(level.data.tileObjects, []) },
        { "no piece named \"Unicorn\"", level => level.data.tileObjectTypes[0] = "Unicorn" },
        { "no piece named \"Hero1, Hero2\"", level => level.data.tileObjectTypes[0] = "Hero1, Hero2" },
        { "no cell named \"7\"", level => level.data.tileTypes[0] = "7" },
        { "outside the board", level => (level.data.startPortals, level.data.endPortals) = (["0,0"], ["9,9"]) },
        { "is no position", level => (level.data.startPortals, level.data.endPortals) = (["0,0"], ["here"]) },
        { "that its table doesn't list", level => level.data.tileObjects[0] = [99] },
        { "entries for", level => level.data.tiles = [[0]] },
    };

    [Theory]
    [MemberData(nameof(ImpossibleLevels), DisableDiscoveryEnumeration = true)]
    public void AnImpossibleLevelFailsWithAPlainMessage(string message, Action<Level> spoil) =>
        Assert.Contains(message, Assert.Throws<LevelException>(() => TestLevel.Start("# # # #/1 1 2 1", change: spoil)).Message);

    [Fact]
    public void ABoardThatNoMemoryHoldsIsRefusedAtOnce() =>
        Assert.Contains("too large", Assert.Throws<LevelException>(() => new CrumbixGameLogic(new Level(), 100000, 100000, 1)).Message);

    // Cells without a kind can grow grass as well, unless a block stands there.
    [Fact]
    public void ALayoutWithoutCellKindsCountsItsGrass()
    {
        Level level = TestLevel.Create("1 Static4 2", level =>
        {
            (level.data.tiles, level.levelParams.objectives, level.levelParams.spreadAllGrass) = ([], null, true);
        });
        Assert.Equal(2, Assert.Single(LevelObjectives.Create(level)).count);
    }

    [Fact]
    public void TheFirstBoardHoldsNoMatchAndOffersAMove()
    {
        for (int seed = 0; seed < 40; seed++)
        {
            using var engine = TestLevel.Start(string.Join('/', Enumerable.Repeat("? ? 2 ? ? ?", 6)).Replace("2", seed % 2 == 0 ? "?" : "Static4"), seed);
            Assert.False(engine.MatchLogic.ContainsMatches(engine.Grid));
            Assert.NotNull(engine.Suggestion);
        }
    }

    /// <summary>
    /// Pieces that would make a match leave again before anybody has seen them, and so do those under birds that the player has taken along.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AllShellsThatWereCountedLieOnTheFirstBoard(bool withBirds)
    {
        for (int seed = 0; seed < 40; seed++)
        {
            using CrumbixGameLogic engine = new(TestLevel.Create(string.Join('/', Enumerable.Repeat("? ? ? ? ? ?", 6))), 6, 6, seed, withBirds, withBirds, withBirds)
            {
                IsBingoTokensOn = true, CurrentBingoTokenWeight = 0.2f, CurrentBingoTokenMaximum = 5,
            };
            engine.Construct();
            engine.FinishTurn();
            Assert.Equal(engine.CurrentBingoTokensCreated, engine.Grid.GetTileObjects().Count(static piece => piece.IsCollectBingoToken));
        }
    }

    /// <summary>The top row has room for new pieces before the first move.</summary>
    [Fact]
    public void AKindThatComesLaterIsntMissedOnTheFirstBoard()
    {
        using var engine = TestLevel.Start(". . . . ./1 2 1 2 1/2 1 2 1 2", change: static level => level.levelParams.tileObjectWeights =
            [.. level.levelParams.tileObjectWeights, new TileObjectWeight { tileObjectType = TileObject.Type.FishBasket, minTotal = 2, enabledOnStart = false }]);
        Assert.DoesNotContain(engine.Grid.GetTileObjects(), static piece => piece.TileObjectType == TileObject.Type.Fish);
    }

    [Fact]
    public void TurtlesAndNestsGetWhatTheyCarry()
    {
        using var engine = TestLevel.Start("# # # # #/. . . . #/BombNest - Enemy12+3 4 Hero1", change: level =>
        {
            level.data.bombNestPositions = ["0,0"];
            level.data.bombNestEggsColors = [["Matchable2", "Matchable1"]];
        });
        Assert.Equal([TileObject.Type.Matchable2, TileObject.Type.Matchable1], engine.Grid.GetTileObject(0, 0, 0)!.EggsColors.Select(egg => egg.TileObjectType));
        var turtle = engine.Grid.GetTileObjects().OfType<TurtleFlatTileObject>().Single();
        Assert.Equal((TileObject.Type.Matchable3, turtle, true), (turtle.Luggage!.TileObjectType, turtle.Luggage.Owner, turtle.Luggage.IsLuggage));
    }

    [Fact]
    public void FlagsBecomeGoals()
    {
        Level level = TestLevel.Create("# # # # #/Enemy1 Mud2:1 Static10 goo2 Static11/Fish StaticMushroom Water:3 Static7 ColoredLava1", level =>
        {
            var levelParams = level.levelParams;
            levelParams.objectives = null;
            levelParams.killAllEnemies = levelParams.destroyAllMud = levelParams.spreadAllGrass = levelParams.rescueAllFishes = true;
            levelParams.destroyAllGoo = levelParams.killAllMushrooms = levelParams.destroyAllReinforcedCrates = levelParams.destroyAllColoredLava = true;
        });
        Assert.Equal(
            "Enemy1 -1, Mud1 2, Grass 9, Fish 1, Matchable2 1, Static11 -1, StaticMushroom 1, Static7 1, ColoredLava1 1",
            string.Join(", ", LevelObjectives.Create(level).Select(goal =>
                $"{(goal.tileObjectType == TileObject.Type.Empty ? goal.tileType : goal.tileObjectType)} {goal.count}")));
    }
}
