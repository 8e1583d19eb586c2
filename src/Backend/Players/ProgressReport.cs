using Plumora.Game.Player;

namespace Plumora.Backend.Players;

/// <summary>How far a game says that its player has come.</summary>
internal sealed class ProgressReport(Visit visit, RequestPlayerStatus.RequestData data)
{
    /// <summary>Answers false when newer news have arrived before.</summary>
    public bool TakeOver()
    {
        var file = visit.File;
        bool isNews = (data.statusNumber, data.payloadNumber).CompareTo((file.seenStatus, file.seenPayload)) >= 0;
        if (data.lastLevelIndex > file.lastLevelIndex)
        {
            file.lastLevelIndex = data.lastLevelIndex;
            file.levelAttempts = 0;
        }

        file.islandTutorialProgress |= data.islandTutorialProgress;
        file.unlimitedLivesEnd = Math.Max(file.unlimitedLivesEnd, data.unlimitedLivesEnd);
        foreach (var sent in data.unlimitedItems.Where(static sent => Rewards.IsUnlimitedBooster(sent.itemType)))
        {
            var own = Rewards.FindWindow(file, sent.itemType);
            own.end = Math.Max(own.end, sent.end);
        }

        if (!isNews)
        {
            foreach (var host in visit.Hosts)
                host.HearLate(visit, data);
            return false;
        }

        (file.seenStatus, file.seenPayload) = (data.statusNumber, data.payloadNumber);
        file.snLevelIndex = data.snLevelIndex;
        // Counted from where the game knew of, so an attempt that is told twice counts once.
        if (data.lastLevelIndex == file.lastLevelIndex)
            file.levelAttempts = Math.Max(file.levelAttempts, data.levelAttemptsSynced + data.levelAttemptsInc);
        foreach (var host in visit.Hosts)
            host.Hear(visit, data);
        return true;
    }
}
