using Plumora.Engine;

namespace Plumora.Game.Quests;

public sealed partial class SeasonQuestItem
{
    public const float Width = 940;
    public const float Height = 184;

    private SeasonQuestItemState m_stateLocked = null!;
    private SeasonQuestItemState m_stateActive = null!;
    private SeasonQuestItemState m_stateCompleted = null!;
    private Animator m_animator = null!;

    /// <summary>Three faces, one upon the other; the animator shows one of them.</summary>
    public static Template Template { get; } = new("Quest", static made =>
    {
        made.Sized(Width, Height);
        var entry = made.Add<SeasonQuestItem>();
        entry.m_stateLocked = SeasonQuestItemState.AddLocked(made);
        entry.m_stateCompleted = SeasonQuestItemState.AddCompleted(made);
        entry.m_stateActive = SeasonQuestItemState.AddActive(made, entry.OnButtonClicked);
        entry.m_animator = made.Add<Animator>().Load("seasonQuest");
    }, isRect: true);
}
