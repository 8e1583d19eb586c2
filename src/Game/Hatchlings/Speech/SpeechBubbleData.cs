using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Everything that is said in a room.</summary>
public sealed partial class SpeechBubbleData : Component
{
    public SimSpeechItem[] m_welcomeSpeechAlone = [];
    public SimSpeechItem[] m_welcomeSpeech = [];

    /// <summary>One for each of <see cref="SimSpeechItem.Emotions"/>, in their order.</summary>
    public SimSpeechItem[] m_emotionSpeech = [];

    public SimSpeechItem[] m_welcomeAfterFailLevel = [];
    public SimSpeechItem[] m_welcomeAfterFailHardLevel = [];
    public SimSpeechItem[] m_welcomeAfterWinLevel = [];

    /// <summary>One for each room, in the rooms' order.</summary>
    public SimSpeechMonologue[] m_roomIntroSpeech = [];

    public SimSpeechItem[] m_seasonChristmasSantaSpeech = [];

    private readonly Dictionary<string, SimSpeechItem[]> m_showSpeech = [];
    private SimSpeechGroup[] m_groups = [];
    private Dictionary<string, SimSpeechGroup> m_groupMap = [];

    private readonly TakingTurns m_turns = IslandData.Instance?.SpokenLines ?? new();

    public SimSpeechGroup[] Groups
    {
        get => m_groups;
        set
        {
            m_groups = value;
            m_groupMap = value.ToDictionary(static group => group.name);
        }
    }

    /// <summary>A line of these groups, each before any is heard again; none when there is none.</summary>
    public SimSpeechItem? GetRandomSpeechItem(string useCase, IReadOnlyList<string> groupNames) =>
        DrawLine(FindGroups(groupNames).SelectMany(group => group.GetSpeechUseCase(useCase) ?? []));

    public SimSpeechDialogue? GetRandomDialogueItem(IReadOnlyList<string> groupNames) =>
        m_turns.Draw(FindGroups(groupNames).SelectMany(static group => group.dialogues), static dialogue => dialogue.nameInEditor);

    /// <summary>One of a list such as the welcomes, in the same fair order.</summary>
    public SimSpeechItem? GetRandomItem(SimSpeechItem[] speech) => DrawLine(speech);

    /// <summary>Who takes part in a decoration's show comments on it; none when the show has no lines of its own.</summary>
    public SimSpeechItem? GetShowItem(string show) => m_showSpeech.TryGetValue(show, out var lines) ? DrawLine(lines) : null;

    public SimSpeechMonologue? GetRoomIntroMonologue(int roomIndex)
    {
        if (roomIndex >= 0 && roomIndex < m_roomIntroSpeech.Length)
            return m_roomIntroSpeech[roomIndex];
        Log.Error("Invalid room intro speech setup. Can't find for room Index: " + roomIndex);
        return null;
    }

    public SimSpeechItem[] GetSantaSpeechItems() => m_seasonChristmasSantaSpeech;

    public SimSpeechItem? GetSantaSpeechItem(int index) =>
        index < m_seasonChristmasSantaSpeech.Length ? m_seasonChristmasSantaSpeech[index] : null;

    public SimSpeechItem? GetRandomSantaSpeechItem() => GetRandomItem(m_seasonChristmasSantaSpeech);

    private SimSpeechItem? DrawLine(IEnumerable<SimSpeechItem> lines) => m_turns.Draw(lines, static line => line.textId);

    private IEnumerable<SimSpeechGroup> FindGroups(IReadOnlyList<string> names)
    {
        foreach (string name in names)
        {
            if (m_groupMap.TryGetValue(name, out var group))
                yield return group;
        }
    }
}
