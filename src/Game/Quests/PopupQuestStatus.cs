using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

/// <summary>Tells that a quest comes, has begun or is over.</summary>
public sealed partial class PopupQuestStatus : PopupBase
{
    public enum Mode
    {
        QuestComingSoon = 0,
        QuestStarted = 1,
        QuestExpired = 2,
    }

    public void Open(Mode mode, CompleteLevelsQuest? quest, Action? onQuestStarted) { }
}
