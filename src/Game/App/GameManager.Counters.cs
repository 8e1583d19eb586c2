using Plumora.Game.BoardView;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;

namespace Plumora.Game.App;

/// <summary>What a level collects for its result, and what it leaves for the island.</summary>
public sealed partial class GameManager
{
    private readonly PlayoutRecord m_playout = new();

    public int LeagueScore { get; private set; }

    public bool IsPyrraAndVexelActivated { get; set; }
    public bool IsThudraActivated { get; set; }
    public bool IsPyrraVexelThudraActivated { get; set; }

    /// <summary>A letter to the next room waits in the one that the player last lived in.</summary>
    public bool HasPendingAreaInvitations => HatchlingFlows.IsLetterDue(GameProgress.Instance!.GetLastVisitedNotSeasonalRoomIndex());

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

    /// <summary>Once the level has read them, so that a restart asks anew.</summary>
    public void ResetPreGameBoosters() => IsPyrraAndVexelActivated = IsThudraActivated = IsPyrraVexelThudraActivated = false;

    /// <summary>The level's statistics begin anew.</summary>
    public void ClearPlayoutData() => m_playout.ClearData();

    private void OnPlayerInputEvent(PlayerInputEvent e) => m_playout.Add(e);
}
