using System.Text.Json;
using Plumora.Engine;

namespace Plumora.Game.App;

/// <summary>The levels in the order of the saga, read from their files when they are asked for.</summary>
public sealed class LevelCatalogue
{
    private readonly List<string> m_names = [];
    private readonly Dictionary<string, Board.Level> m_levels = [];
    private readonly ContentFiles? m_content;

    public LevelCatalogue(ContentFiles content)
    {
        m_content = content;
        if (content.ReadText("levels/saga.json") is { } names)
            m_names.AddRange(JsonSerializer.Deserialize<string[]>(names)!);
    }

    public LevelCatalogue(params Board.Level[] levels)
    {
        foreach (var level in levels)
        {
            m_names.Add(level.assetName);
            m_levels[level.assetName] = level;
        }
    }

    public int Count => m_names.Count;

    /// <summary>One copy serves all attempts: an attempt notes the level's own number of moves in it.</summary>
    public Board.Level? Get(int index)
    {
        if (index < 0 || index >= m_names.Count)
            return null;
        string name = m_names[index];
        if (!m_levels.TryGetValue(name, out var level) && Board.Level.Parse(m_content?.ReadText($"levels/{name}.json"), name) is { } read)
            m_levels[name] = level = read;
        return level;
    }
}
