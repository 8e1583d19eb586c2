using System.Globalization;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Level;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>
/// Books what comes of the dive's levels. Which dive a level belongs to, and where on its road it lies, is in the level's notes: the win
/// may be booked at the next start, before the server has told of any dive.
/// </summary>
public sealed class DiveFeature : Feature, IHasManagers, IHasRecords, ILevelCompanion, IBeforeLevel, IHasIslandButtons, IHasEventTools
{
    private const string NotedStart = "DiveStart";
    private const string NotedPlace = "Dive";

    int IPlace<IHasManagers>.Number => 30;

    int IPlace<IHasRecords>.Number => 40;

    int IPlace<ILevelCompanion>.Number => 90;

    int IPlace<IHasEventTools>.Number => 40;

    int IPlace<IHasIslandButtons>.Number => 6;

    public IEnumerable<IslandButton> IslandButtons =>
        [new(IslandButton.Place.Events, HatchlingDiveButton.Template, static () => HatchlingDiveManager.Instance is { IsHatchlingDiveRunning: true }) { StaysAtHome = true }];

    public IEnumerable<Template> Managers => [Template.Of<HatchlingDiveManager>()];

    public string EventName => "Dive";

    public void MakeWay()
    {
        if (PopupManager.Instance is { } popups && popups.HasPopup<PopupHatchlingDive>())
            popups.GetPopup<PopupHatchlingDive>()!.Hide();
    }

    /// <summary>Only the server knows of a dive.</summary>
    public void Load(PlayerRecords player) => player.Dive = null;

    public void TakeOver(PlayerRecords player, PlayerStatusResponse status) => player.Dive = status.hatchlingDive;

    public void Tell(PlayerRecords player, PlayerStatusResponse known) => known.hatchlingDive = player.Dive;

    public void Follow(PlayerRecords player)
    {
        if (player.Dive is { } dive)
            GameProgress.Instance?.FollowDive(dive);
    }

    public void PrepareLevel(LevelNotes notes)
    {
        if (GameManager.Instance is { CurrentGamePlayMode: GamePlayMode.Dive } game && HatchlingDiveManager.Instance is { IsHatchlingDiveRunning: true, Data: { } dive })
            (notes[NotedStart], notes[NotedPlace]) = (dive.startTime, game.m_currentDiveLevelIndex);
    }

    public void BookWin(WonLevel win)
    {
        if (FindPlace(win.notes) is not { } place)
            return;
        GameManager.Instance?.LastHatchlingDiveProgress = place;
        Inventory.Instance?.ApplyOperation(new Inventory.OperationUpdateDiveProgress(place + 1, win.notes[NotedStart] ?? 0));
        Inventory.Instance?.ApplyOperation(new Inventory.OperationResetLastHatchlingLevelAttempts(0, win.notes[NotedStart] ?? 0));
    }

    public void BookLoss(LevelNotes notes)
    {
        if (FindPlace(notes) == null || GameProgress.Instance is not { } progress)
            return;
        int attempts = progress.GetLastHatchlingLevelAttempts();
        progress.SetLastHatchlingLevelAttemptsSynced(attempts);
        progress.ResetLastHatchlingLevelAttemptsLocal();
        Inventory.Instance?.ApplyOperation(new Inventory.OperationResetLastHatchlingLevelAttempts(attempts, notes[NotedStart] ?? 0));
    }

    public void AddTools(DebugPanel panel, SceneObject page)
    {
        panel.AddInputButton(page, "Dive level", "18", static text =>
        {
            if (int.TryParse(text, CultureInfo.InvariantCulture, out int place))
                GameClient.Instance?.DebugSetDivePlace(place - 1, static (_, _) => { });
        });
        panel.AddInputButton(page, "Look at a dive of", "40", static text =>
        {
            if (int.TryParse(text, CultureInfo.InvariantCulture, out int levels) && levels > 0)
                PopupManager.Instance!.GetPopup<PopupHatchlingDive>()?.LookAt(levels, 0);
        });
    }

    /// <summary>None when the level was no part of the dive, or its dive is over.</summary>
    private static int? FindPlace(LevelNotes notes)
    {
        if (HatchlingDiveManager.Instance is not { } manager || manager.Data is { } dive && (dive.startTime != notes[NotedStart] || !manager.IsHatchlingDiveRunning))
            return null;
        return (int?)notes[NotedPlace];
    }
}
