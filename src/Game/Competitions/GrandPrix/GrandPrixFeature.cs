using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Level;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

/// <summary>Won levels bring points for the race in which they were begun.</summary>
public sealed class GrandPrixFeature : Feature, ILevelCompanion, IHasIslandButtons, IHasEventTools
{
    private const string Race = "race";
    private const string Points = "racePoints";
    private const int LevelPoints = 5, HardLevelPoints = 10;

    // Right after the mission that it belongs to.
    int IPlace<ILevelCompanion>.Number => 121;

    int IPlace<IHasIslandButtons>.Number => 6;

    public IEnumerable<IslandButton> IslandButtons => [new(IslandButton.Place.Events, GrandPrixButton.Template, static () => GrandPrixButton.IsWanted)];

    private static MicroMissionLogic? Joined =>
        MiniEventManager.Instance is { IsMicroMissionRunning: true, MicroMissionLogic: { IsSocial: true, GrandPrixJoined: true } logic } ? logic : null;

    public void PrepareLevel(LevelNotes notes) => notes[Race] = Joined?.GetGrandPrixEndTime().Ticks;

    /// <summary>Noted as soon as the level is won, for whoever closes the game during the party.</summary>
    public void Pay(LevelPayout payout, LevelNotes notes)
    {
        int bonus = LevelDifficultyManager.Instance?.GetCurrentLevelDifficulty(true) is LevelDifficultyGroups.Extreme or LevelDifficultyGroups.Nightmare ? HardLevelPoints : LevelPoints;
        notes[Points] = Math.Max(notes[Points] ?? 0, (MicroMissionProgress.Instance?.Foresee().GrandPrixPoints ?? 0) + bonus);
    }

    public void BookWin(WonLevel win)
    {
        int points = (int)(win.notes[Points] ?? 0);
        GameManager.Instance?.GrandPrixPointCollected = points;
        if (Joined is { CanSendGrandPrixPoint: true } logic && logic.GetGrandPrixEndTime().Ticks == win.notes[Race])
            Inventory.Instance?.ApplyOperation(new Inventory.OperationUpdateGrandPrixPoint(points));
    }

    public void AddTools(DebugPanel panel, SceneObject page)
    {
        var tools = new CompetitionTools(panel, page, "Race");
        tools.AddPoints("Race: 20 points", "race?points=20");
        tools.Add("Race ends", "race?end=true");
    }
}
