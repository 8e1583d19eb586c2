using Plumora.Game.Framework;

namespace Plumora.Game.App;

/// <summary>For testers and authors: other levels in the saga's order, and whether all lists are sound.</summary>
public sealed partial class LevelCatalogue
{
    private string[]? m_copyOfSagaLevelPaths;
    private string[]? m_copyOfQuestLevelPaths;

    /// <summary>False while <see cref="DebugToggleSagaLevelsWithQuestLevels"/> has put the quests' levels there.</summary>
    public bool IsSagaLevelsInMainFlow { get; private set; } = true;

    /// <summary>As it was built in, whatever else is played.</summary>
    public string? GetSagaLevelDataDebugOnly(int index) => GetBuiltInLevelData(GetSagaLevelName(index));

    /// <summary>Of the level that is played there: the last login may have brought another one.</summary>
    public string GetListedSagaLevelName(int index) => Listed(m_levelsConfig.downloadedLevels, index) ?? GetSagaLevelName(index);

    public string GetListedQuestLevelName(int index) => Listed(m_levelsConfig.questLevels, index) ?? GetQuestLevelName(index);

    /// <summary>What the last login has fetched; the next one fetches it anew.</summary>
    public static void DeleteStoredLevels()
    {
        foreach (string path in (string[])[UserListFile, UserArchive])
        {
            if (!Data.Exists(path))
                continue;
            Data.Delete(path);
            Log.Error(path + " deleted");
        }
    }

    public void DebugUseOnlyQuestLevels() => PlayInSaga(Pool("quest"));

    public void DebugMergeQuestLevelsToNormalFlow() => m_levelPaths.AddRange(Pool("quest"));

    public void DebugMergeQuestHardLevelsToNormalFlow() => m_levelPaths.AddRange(Pool("questHard"));

    public void DebugToggleSagaLevelsWithQuestLevels()
    {
        m_copyOfSagaLevelPaths ??= [.. m_levelPaths];
        m_copyOfQuestLevelPaths ??= Pool("quest");
        IsSagaLevelsInMainFlow = !IsSagaLevelsInMainFlow;
        PlayInSaga(IsSagaLevelsInMainFlow ? m_copyOfSagaLevelPaths : m_copyOfQuestLevelPaths);
        Log.Info("DebugToggleSagaLevelsWithQuestLevels :: m_levelPaths[0] " + GetSagaLevelName(0));
    }

    /// <summary>Some of the quests' levels, and nothing that was stored or downloaded.</summary>
    public void DebugPlayQuestLevels(int index, int count) => PlayOnly(Pool("quest").Skip(index).Take(count));

    /// <summary>The levels that a list of names asks for, in its order.</summary>
    public void DebugPlayQuestLevels(string names) => PlayOnly(Find(names, Pool("quest")));

    public void DebugPlaySagaLevels(string names) => PlayOnly(Find(names, [.. m_levelPaths]));

    /// <summary>Tells the first fault of the lists.</summary>
    public ValidationResult Validate() => FindFault() is { } fault ? new ValidationResult(false, fault) : new ValidationResult();

    private string? Listed(string[]? names, int index) =>
        !IsBuiltInDataOnly && names?.ElementAtOrDefault(index) is { Length: > 0 } name ? name : null;

    private string? FindFault()
    {
        if (m_levelsConfig.safetyLevels.FindIndex(static level => !level.IsValid) is var unsafeIndex and >= 0)
        {
            string replaced = m_levelsConfig.safetyLevels[unsafeIndex].OrigAssetLevelName;
            return "SafetyLevel config is invalid: " + (replaced.Length > 0 ? replaced : "Element " + unsafeIndex);
        }

        (string Kind, string Duplicate, IReadOnlyList<string> Names)[] lists =
            [("saga level", "Game level", m_levelPaths), ("quest level", "Quest level", Pool("quest")), ("quest hardlevel", "Quest hard level", Pool("questHard"))];
        return lists.Select(static list => (list.Kind, list.Names)).Select(FindMissing).FirstOrDefault(static fault => fault != null)
            ?? lists.Select(static list => (list.Duplicate, list.Names)).Select(FindDuplicate).FirstOrDefault(static fault => fault != null)
            ?? (IsBuiltInDataOnly ? "Only built-in levels are played." : null);
    }

    private string? FindMissing((string Kind, IReadOnlyList<string> Names) list)
    {
        for (int i = 0; i < list.Names.Count; i++)
        {
            if (!m_given.ContainsKey(list.Names[i]) && GetBuiltInLevelData(list.Names[i]) == null)
                return $"GameManager :: EditorLevels :: levelData is missing for {list.Kind} {i} {list.Names[i]}";
        }

        return null;
    }

    private static string? FindDuplicate((string Kind, IReadOnlyList<string> Names) list)
    {
        var known = new HashSet<string>();
        for (int i = 0; i < list.Names.Count; i++)
        {
            if (!known.Add(list.Names[i]))
                return $"{list.Kind} duplicate at index {i} name: {list.Names[i]}";
        }

        return null;
    }

    private static IEnumerable<string> Find(string names, string[] levels) =>
        names.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Where(levels.Contains);

    /// <summary>Without any there would be no saga left.</summary>
    private void PlayOnly(IEnumerable<string> names)
    {
        string[] found = [.. names];
        if (found.Length == 0)
        {
            Log.Warning("LevelCatalogue :: none of these levels is known, the saga stays");
            return;
        }

        PlayInSaga(found);
        IsBuiltInDataOnly = true;
    }

    private void PlayInSaga(string[] names)
    {
        m_levelPaths.Clear();
        m_levelPaths.AddRange(names);
    }
}
