using Plumora.Engine;

namespace Plumora.Game.App;

/// <summary>The levels in the order in which they are played, read from their files when they are asked for.</summary>
public sealed class LevelCatalogue
{
    private readonly List<string> m_names = [];
    private readonly Dictionary<string, Board.Level> m_levels = [];
    private readonly ContentFiles? m_content;

    public LevelCatalogue(ContentFiles content)
    {
        m_content = content;
        foreach (string line in (content.ReadText("levels/levels.txt") ?? "").Split('\n'))
        {
            if (line.Trim() is { Length: > 0 } name && name[0] != '#')
                m_names.Add(name);
        }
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

    public string GetName(int index) => m_names[index];

    /// <summary>A fresh copy each time would lose what a run adds to its level, so one copy serves all attempts.</summary>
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
