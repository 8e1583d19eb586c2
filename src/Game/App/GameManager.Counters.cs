using Plumora.Game.BoardView;
using Plumora.Game.Framework;

namespace Plumora.Game.App;

/// <summary>What a level collects for its result, and what it leaves for the island.</summary>
public sealed partial class GameManager
{
    private readonly PlayoutRecord m_playout = new();

    public int LeagueScore { get; private set; }
    public int CollectedToken { get; private set; }
    public int CollectedBingoToken { get; private set; }
    public int CollectedColorPartyToken { get; private set; }

    /// <summary>How full the generator event's meter is.</summary>
    public int GlintGeneratorScore { get; private set; }

    public int MicroMissonObjectiveValue { get; set; }
    public int GrandPrixPointCollected { get; set; }
    public int MicroMissonLastProgress { get; set; }

    public bool IsGlintGeneratorEnabledForTheLevel { get; set; }
    public int ScoreNeededToGenGlint { get; set; }
    public bool CanAddGlintGeneratorScore { get; set; }

    public bool IsPyrraAndVexelActivated { get; set; }
    public bool IsThudraActivated { get; set; }
    public bool IsPyrraVexelThudraActivated { get; set; }

    public bool ShowIncreaseStreak { get; set; }
    public bool ShowIncreaseSuperStreak { get; set; }
    public bool ShowIncreaseGlintStreak { get; set; }

    /// <summary>The last win has reached a milestone whose reward waits.</summary>
    public bool CanGetSuperStreakOTR { get; set; }

    public bool HasPendingAreaInvitations { get; set; }
    public string LastUnlockedHatchling { get; set; } = "";

    /// <summary>The game was never started on this device before.</summary>
    public bool IsFirstStart { get; set; }

    public bool WasInGamePurchase { get; set; }
    public int UILevelIndex { get; set; }
    public bool HasCameFromLevel { get; set; }
    public bool HasCameFromStartScreen { get; set; }

    /// <summary>Two bytes for each thing that the player did in the level.</summary>
    public IReadOnlyList<byte> PlayoutData => m_playout.Data;

    /// <summary>The same to read, the newest first.</summary>
    public string PlayerInputLog => m_playout.Log;

    public void AddLeagueScore(int scores) => SetLeagueScore(LeagueScore + scores);

    public void SetLeagueScore(int scores)
    {
        int old = LeagueScore;
        LeagueScore = scores;
        EventManager.SendEvent(new LeagueScoreAdded { oldScore = old, newScore = scores });
    }

    public void AddTokenAmount(int amount) => SetTokenAmount(CollectedToken + amount);

    public void ResetTokenAmount() => SetTokenAmount(0);

    public void AddBingoTokenAmount(int amount) => CollectedBingoToken += amount;

    public void ResetBingoTokenAmount() => CollectedBingoToken = 0;

    public void AddColorPartyTokenAmount(int amount) => CollectedColorPartyToken += amount;

    public void ResetColorPartyTokenAmount() => CollectedColorPartyToken = 0;

    /// <summary>The last bird before the meter is full may take it beyond.</summary>
    public void AddGlintGeneratorScore(int score)
    {
        if (GlintGeneratorScore >= ScoreNeededToGenGlint || !CanAddGlintGeneratorScore)
            return;
        int old = GlintGeneratorScore;
        GlintGeneratorScore += score;
        EventManager.SendEvent(new GlintGeneratorScoreAdded { oldScore = old, newScore = GlintGeneratorScore });
    }

    public void ResetGlintGeneratorScore()
    {
        GlintGeneratorScore = 0;
        EventManager.SendEvent(new GlintGeneratorScoreAdded());
    }

    /// <summary>Once the level has read them, so that a restart asks anew.</summary>
    public void ResetPreGameBoosters() => IsPyrraAndVexelActivated = IsThudraActivated = IsPyrraVexelThudraActivated = false;

    /// <summary>The level's statistics begin anew.</summary>
    public void ClearPlayoutData() => m_playout.ClearData();

    private void SetTokenAmount(int amount)
    {
        CollectedToken = amount;
        EventManager.SendEvent(new TokenCollectedEvent { currentTokenAmount = amount });
    }

    private void OnPlayerInputEvent(PlayerInputEvent e) => m_playout.Add(e);
}
