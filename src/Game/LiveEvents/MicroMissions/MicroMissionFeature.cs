using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed class MicroMissionFeature : Feature, ILevelCompanion, IAtStake, IHasIslandButtons
{
    private const string Mission = "mission";
    private const string Count = "missionCount";

    int IPlace<ILevelCompanion>.Number => 120;

    int IPlace<IAtStake>.Number => 70;

    int IPlace<IHasIslandButtons>.Number => 5;

    public IEnumerable<IslandButton> IslandButtons =>
    [
        new(IslandButton.Place.Events, MicroMissionUI.Template, static () => MiniEventManager.IsToBeSeen(QuestConfig.MiniEventType.MicroMission))
        {
            Arrival = static shown => MiniEventManager.Instance is { IsMicroMissionRunning: true } && IslandEntryEvents.HasCameFromWonLevel
                ? shown.Get<MicroMissionUI>()?.CoPlayEntryEvent()
                : null,
        },
    ];

    public void PrepareLevel(LevelNotes notes) => notes[Mission] = MicroMissionLogic.Running?.GetCurrentMicroMissionInfo()?.index;

    public void StartLevel(CrumbixGameLogic rules, LevelNotes notes)
    {
        if (LevelManager.Instance is { } level)
            MicroMissionProgress.Begin(level.Object, notes[Mission] == null ? null : MicroMissionLogic.Running?.GetCurrentMicroMissionInfo());
    }

    public void BeginParty(LevelNotes notes) => MicroMissionProgress.Instance?.End();

    /// <summary>Noted as soon as the level is won. What then still flies to its goal was counted before it took off.</summary>
    public void Pay(LevelPayout payout, LevelNotes notes)
    {
        if (MicroMissionProgress.Instance is { } counter)
            notes[Count] = Math.Max(notes[Count] ?? 0, counter.Foresee().ObjectiveValue);
    }

    /// <summary>The count belongs to the mission that ran when the level began.</summary>
    public void BookWin(WonLevel win)
    {
        if (GameManager.Instance is { } game)
            (game.MicroMissonLastProgress, game.MicroMissonObjectiveValue) = (MicroMissionLogic.Running?.CurrentProgress ?? 0, (int)(win.notes[Count] ?? 0));
        if (win.notes[Mission] is { } mission && win.notes[Count] is > 0 and var count)
            Inventory.Instance?.ApplyOperation(new Inventory.OperationUpdateMicroMissionProgress((int)mission, (int)count));
    }

    public Stake? GetStake(LevelNotes notes) =>
        MicroMissionProgress.Instance is { ObjectiveValue: > 0, CurrentMission: { } mission } counter && mission.progress < mission.value
            ? new Stake(PopupOutOfTurns.MakeRow("Mission", MicroMissionLogic.GetMissionIcon(mission) ?? "icons/unknown", counter.ObjectiveValue * (MicroMissionLogic.Running?.CountEach ?? 1)))
            : null;
}
