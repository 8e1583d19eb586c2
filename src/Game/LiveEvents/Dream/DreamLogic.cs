using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>
/// A hatchling dreams its way up a tower, cloud by cloud. The server has dreamt all of it beforehand; whoever taps a cloud only learns
/// how it goes on.
/// </summary>
public sealed partial class DreamLogic : EventLogic
{
    public static DreamLogic? Running => MiniEventManager.Running<DreamLogic>();

    public override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.Tower;

    public override void MakeUp() => MadeUpEvents.Run(MadeUpDream.Make(PlayerState.Current.Now()));

    public override bool IsDroppedByStatus => true;

    public override bool IsActive => IsEntered;

    public DateTime NextFreeEntry => DateTime.UnixEpoch.AddMilliseconds(Info.nextFreeEntry);

    public bool CanEnter => NextFreeEntry <= Player.Now();

    public bool IsEntered => Info.currentSession != null;

    public int EntryCost => Info.entryCost;

    public int FloorLength => Info.floors.Length;

    /// <summary>The next one to be revealed; as many as there are when all are.</summary>
    public int CurrentOutcome => Info.currentSession?.outcome ?? 0;

    public int OutcomeLength => Info.currentSession?.outcomes.Length ?? 0;

    public int CurrentFloor => OutcomeLength == 0 ? 0 : Info.currentSession!.outcomes[Math.Clamp(CurrentOutcome, 0, OutcomeLength - 1)].floor;

    public int AdsLeft => Info.currentSession is { } session ? session.adsTotal - session.adsWatched : 0;

    public DreamFloor[] GetFloors() => Info.floors;

    public DreamFloor GetFloor(int index) => Info.floors[index];

    public DreamOutcome[]? GetOutcomes() => Info.currentSession?.outcomes;

    public DreamOutcome? GetOutcome(int index) => GetOutcomes() is { } outcomes && index >= 0 && index < outcomes.Length ? outcomes[index] : null;

    public DreamOutcome? GetCurrentOutcome() => GetOutcome(CurrentOutcome);

    public DreamSession? GetCurrentSession() => Info.currentSession;

    /// <summary>The next outcome is the player's; the server hears of it.</summary>
    /// <param name="adsWatched">1 when a video has paid for it.</param>
    public void ContinueDream(int adsWatched)
    {
        if (Info.currentSession is { } session)
            Inventory.Instance!.ApplyOperation(new Inventory.OperationContinueDream(session.id, session.outcome + 1, session.adsWatched + adsWatched));
    }

    /// <summary>Among the outcomes up to this one, and with it.</summary>
    public int NigtmareCount(int outcome)
    {
        var outcomes = GetOutcomes() ?? [];
        return outcomes.Take(outcome < 0 ? outcomes.Length : outcome + 1).Count(static found => found.mainReward == null);
    }

    public ValidationResult Validate(params object[] dependencies) => new();
}
