using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

public sealed partial class DreamLogic : EventLogic
{
    public override QuestConfig.MiniEventType Type => QuestConfig.MiniEventType.Tower;

    public override bool IsDroppedByStatus => true;

    public override bool IsActive => Info.currentSession != null;

    public DreamSession? GetCurrentSession() => Info.currentSession;

    public DreamOutcome? GetCurrentOutcome()
    {
        int outcome = Info.currentSession?.outcome ?? 0;
        return Info.currentSession?.outcomes is { } outcomes && outcome >= 0 && outcome < outcomes.Length ? outcomes[outcome] : null;
    }
}
