namespace Plumora.Board;

public partial class CrumbixGameLogic
{
    protected virtual void InitializeLevel(Level level)
    {
        ValidateLevel(level);
        LevelFactory.InitializeLevel(m_grid, m_cascadeLogic, m_matchLogic, m_gridShuffler, m_random, m_gridFeeder, level);
        CrumbixLevelWinCondition winCondition = new(this, level.levelParams.turns + m_giftExtraTurns, level.assetName);
        foreach (var objective in LevelObjectives.Create(level))
        {
            winCondition.AddObjective(objective);
        }

        m_levelWinCondition = winCondition;
        Initialize();
        PlacePreGameHeroes();
        if (IsBingoTokensOn)
        {
            // Birds that were taken along may have come down on some.
            CurrentBingoTokensCreated = m_grid.GetTileObjects().Count(static tileObject => tileObject.IsCollectBingoToken);
            InitializeBingoToken();
        }
    }

    private static void ValidateLevel(Level level)
    {
        int enabledOnStart = 0;
        foreach (var weight in level.levelParams.tileObjectWeights)
        {
            if (!weight.enabledOnStart)
            {
                continue;
            }

            if (TileObject.IsMatchableInIceType(weight.tileObjectType))
            {
                throw new LevelException("Level :: matchables in ice can't be enabledOnStart");
            }

            enabledOnStart++;
        }

        if (enabledOnStart < 3)
        {
            throw new LevelException("Level :: too few tileObject types are enabledOnStart");
        }
    }

    private void PlacePreGameHeroes()
    {
        List<TileObject.Type> heroes = [];
        if (m_isThudraPreGameBooster)
        {
            heroes.AddRange([TileObject.Type.Hero1, TileObject.Type.Hero2]);
        }

        if (m_isPyrraAndVexelPreGameBooster)
        {
            heroes.AddRange([TileObject.Type.Hero1, TileObject.Type.Hero3]);
        }

        if (m_isPyrraVexelThudraPreGameBooster)
        {
            heroes.AddRange([TileObject.Type.Hero1, TileObject.Type.Hero2, TileObject.Type.Hero3]);
        }

        heroes.AddRange(m_giftHeroes ?? []);
        if (heroes.Count > 0)
        {
            ApplyBoosterHeroes(heroes, false, false);
        }

        if (m_streakHeroes != null && !m_levelHasTutorial)
        {
            ApplyBoosterHeroes([.. m_streakHeroes], false, true);
        }
    }

    /// <summary>Makes sure that the board starts with a bingo token, when some piece can carry one.</summary>
    private void InitializeBingoToken()
    {
        List<TileObject> matchables = [];
        bool canAnyCarry = false;
        foreach (var tileObject in m_grid.GetTileObjects())
        {
            if (!tileObject.IsMatchable)
            {
                continue;
            }

            if (tileObject.IsCollectBingoToken)
            {
                return;
            }

            matchables.Add(tileObject);
            canAnyCarry |= CanCarryBingoToken(tileObject);
        }

        GameRandom random = new(m_random.GetStartSeed());
        while (canAnyCarry)
        {
            var drawn = matchables[random.NextInt(matchables.Count)];
            if (CanCarryBingoToken(drawn))
            {
                drawn.IsCollectBingoToken = true;
                CurrentBingoTokensCreated++;
                return;
            }
        }
    }

    private static bool CanCarryBingoToken(TileObject tileObject) =>
        !tileObject.IsCollectToken && !tileObject.IsCollectRaidToken && !tileObject.IsInGoo && !tileObject.IsInIce;
}
