using System.Text.Json;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.App;

/// <summary>
/// The levels in their orders, and the way to each of them: a downloaded archive where the player has one, else the built-in one.
/// </summary>
public sealed partial class LevelCatalogue
{
    private const int SafetyEvery = 10;

    private readonly Dictionary<string, Board.Level> m_given = [];
    private readonly List<string> m_levelPaths = [];
    private readonly Dictionary<string, string[]> m_pools = [];
    private readonly LevelsConfig m_builtInConfig = new();
    private LevelsConfig m_levelsConfig;
    private string? m_levelsConfigJSON;

    public LevelCatalogue(ContentFiles content)
    {
        m_levelPaths.AddRange(Read<string[]>(content, "levels/saga.json") ?? []);
        m_pools = Read<Dictionary<string, string[]>>(content, "levels/pools.json") ?? [];
        for (int i = SafetyEvery - 1; i < m_levelPaths.Count; i += SafetyEvery)
            m_builtInConfig.safetyLevels.Add(new LevelsConfig.SafetyLevel { origAssetName = m_levelPaths[i], safeAssetName = m_levelPaths[i] + "_safe" });
        m_levelsConfig = m_builtInConfig;
    }

    /// <summary>Just these, for a test.</summary>
    public LevelCatalogue(params Board.Level[] levels)
    {
        m_levelsConfig = m_builtInConfig;
        IsBuiltInDataOnly = true;
        foreach (var level in levels)
        {
            m_levelPaths.Add(level.assetName);
            m_given[level.assetName] = level;
        }
    }

    /// <summary>For authors: neither stored nor downloaded levels take part.</summary>
    public bool IsBuiltInDataOnly { get; set; }

    public int LocalLevelsCount => m_levelPaths.Count;

    /// <summary>How many levels of the saga can be played.</summary>
    public int LevelsCount => Math.Min(GameConfig.LevelsCount,
        IsBuiltInDataOnly ? LocalLevelsCount : Math.Max(LocalLevelsCount, m_levelsConfig.downloadedLevels?.Length ?? 0));

    public int QuestLevelsCount => m_levelsConfig.questLevels is { Length: > 0 } quests ? quests.Length : Pool("quest").Length;

    public string GetSagaLevelName(int index) => NameAt(m_levelPaths, index);

    public string GetQuestLevelName(int index) => NameAt(Pool("quest"), index);

    public string GetHardQuestLevelName(int index) => NameAt(Pool("questHard"), index);

    /// <summary>The level of the quests that is played in the place of one that is gone.</summary>
    public string GetStandIn(string goneLevelName) => GetQuestLevelName(goneLevelName.Sum(static letter => letter) % Math.Max(Pool("quest").Length, 1));

    /// <summary>Levels that events draw from: "quest", "questHard", "peak", "dive" and "raid".</summary>
    public string[] Pool(string name) => m_pools.GetValueOrDefault(name, []);

    public Board.Level? GetLevel(int index, bool isSafetyNetEnabled) => GetLevelByName(
        index < 0 ? null : GetSagaLevelName(index),
        IsBuiltInDataOnly ? null : m_levelsConfig.downloadedLevels?.ElementAtOrDefault(index),
        isSafetyNetEnabled);

    /// <summary>For the server, which has no player's folder.</summary>
    public static Board.Level? GetBuiltInLevel(string name) => Parse(LevelArchives.Levels.ReadOriginal(name), name);

    /// <summary>A level that can't be read is as good as a missing one, and the next place is asked.</summary>
    public Board.Level? GetLevelByName(string? localAssetName, string? downloadedAssetName, bool isSafetyNetEnabled)
    {
        if (localAssetName != null && m_given.TryGetValue(localAssetName, out var given))
            return given;
        if (!string.IsNullOrEmpty(downloadedAssetName) && !IsBuiltInDataOnly)
        {
            string name = isSafetyNetEnabled ? GetLevelNameFromSafetyNet(downloadedAssetName) : downloadedAssetName;
            if (Parse(ReadDownloaded(name), name) is { } level)
            {
                level.isDownloadedData = true;
                level.isSafetyNetData = name != downloadedAssetName;
                return level;
            }
        }

        if (string.IsNullOrEmpty(localAssetName))
            return null;
        string local = isSafetyNetEnabled ? GetLevelNameFromSafetyNet(localAssetName) : localAssetName;
        if (local != localAssetName && Parse(GetBuiltInLevelData(local), local) is { } safe)
        {
            safe.isSafetyNetData = true;
            return safe;
        }

        return Parse(GetBuiltInLevelData(localAssetName), localAssetName);
    }

    /// <summary>The easier level that stands in for this one just now, or itself.</summary>
    public string GetLevelNameFromSafetyNet(string origLevelName) =>
        (m_levelsConfig.FindSafetyLevel(origLevelName) ?? m_builtInConfig.FindSafetyLevel(origLevelName))?.safeAssetName ?? origLevelName;

    public void SetLevelsConfig(string? jsonData)
    {
        if (jsonData != null && jsonData == m_levelsConfigJSON)
            return;
        m_levelsConfig = JsonSerializer.Deserialize<LevelsConfig>(jsonData ?? "{}", Records.Plain) ?? m_builtInConfig;
        m_levelsConfigJSON = jsonData;
    }

    private static string NameAt(IReadOnlyList<string> names, int index) => names.Count == 0 ? "" : names[Math.Clamp(index, 0, names.Count - 1)];

    private static T? Read<T>(ContentFiles content, string path) where T : class =>
        content.ReadText(path) is { } text ? JsonSerializer.Deserialize<T>(text, ContentFiles.Authored) : null;

    private static Board.Level? Parse(string? text, string name)
    {
        try
        {
            return Board.Level.Parse(text, name);
        }
        catch (LevelException fault)
        {
            Log.Error("LevelCatalogue :: " + fault.Message);
            return null;
        }
    }
}
