namespace Plumora.Game.Level;

/// <summary>What is counted during an attempt, for its summary.</summary>
public sealed partial class LevelManager
{
    private int m_birdsPerTurn;
    private double m_startedAt;

    public int NumberOfBombsUsed { get; private set; }
    public int NumberOfHammersUsed { get; private set; }
    public int NumberOfColorRemoversUsed { get; private set; }
    public bool WasPowerupBombOrHammerOrColorRemoverUsed => NumberOfBombsUsed > 0 || NumberOfHammersUsed > 0 || NumberOfColorRemoversUsed > 0;

    /// <summary>How often moves were bought; the next offer depends on it.</summary>
    public int NumberOfPlusMovesUsed { get; private set; }

    public int TotalPlusMovesUsed { get; private set; }

    /// <summary>Goes on counting when the level begins anew.</summary>
    public int NumberOfPlusMovesFromAdsUsed { get; private set; }

    public int NumberOfMatchesWith3Elements { get; private set; }
    public int NumberOfMAtchesWith4Elements { get; private set; }
    public int NumberOfMatchesWith5Elements { get; private set; }
    public int NumberOfMatchesWith6Elements { get; private set; }
    public int NumberOfMatchesWith7AndMoreElements { get; private set; }
    public int NumberOfPyrraSpawned { get; private set; }
    public int NumberOfVexelSpawned { get; private set; }
    public int NumberOfThudraSpawned { get; private set; }

    /// <summary>The most birds that took off in one turn.</summary>
    public int MaxBirdCombo { get; private set; }

    public int NumberOfShuffles { get; private set; }

    /// <summary>-1 while the board was never mixed.</summary>
    public int MovesUntilShuffle { get; private set; } = -1;

    public int MatchablesDestroyed { get; private set; }
    public int NumberOfHeroesLeft => m_gridView.NumberOfHeroesOnGrid;
    public int TimeSpent => (int)(World.Time.RealTimeExact - m_startedAt);

    public int Booster1Used { get; set; }
    public int Booster2Used { get; set; }
    public int Booster3Used { get; set; }

    /// <summary>Falls that were shown.</summary>
    public int NumberOfCascades { get; set; }

    public void ResetAnalytics()
    {
        NumberOfBombsUsed = NumberOfHammersUsed = NumberOfColorRemoversUsed = 0;
        NumberOfPlusMovesUsed = TotalPlusMovesUsed = 0;
        NumberOfMatchesWith3Elements = NumberOfMAtchesWith4Elements = NumberOfMatchesWith5Elements = 0;
        NumberOfMatchesWith6Elements = NumberOfMatchesWith7AndMoreElements = 0;
        NumberOfPyrraSpawned = NumberOfVexelSpawned = NumberOfThudraSpawned = 0;
        MaxBirdCombo = m_birdsPerTurn = 0;
        NumberOfShuffles = MatchablesDestroyed = NumberOfCascades = 0;
        MovesUntilShuffle = -1;
        Booster1Used = Booster2Used = Booster3Used = 0;
        m_startedAt = World.Time.RealTimeExact;
        Game.ClearPlayoutData();
    }
}
