using System.Text.Json;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Player;

/// <summary>What the game's server runs its quests and events with. The game itself only uses the names of their kinds.</summary>
public sealed partial class QuestConfig : Component
{
    private const string RecordName = "questConfig";

    private Data m_data = new();
    private string m_validateMessage = "";

    public Data EditorData => m_data;

    /// <summary>As it is joined from all files of the content.</summary>
    public static Data Read(BuiltInConfig config) => JsonSerializer.Deserialize<Data>(config.Read(RecordName), Records.Plain)!;

    public string GetJsonData() => JsonSerializer.Serialize(m_data, Records.Indented);

    public void SetJsonData(string jsonData) => m_data = JsonSerializer.Deserialize<Data>(jsonData, Records.Plain) ?? m_data;

    public void LoadFromData(string data) => SetJsonData(data);

    public ValidationResult Validate(params object[] dependencies)
    {
        m_validateMessage = "";
        return new ValidationResult(true, m_validateMessage);
    }

    /// <summary>The names that a calendar of events can choose from: pools first, the last one on top, then all levels.</summary>
    public string GetLevelPoolsDefinitionsJson()
    {
        var names = m_data.levelPools.SelectMany(pool => pool.levels ?? []).Distinct().ToList();
        names.Sort(StringComparer.Ordinal);
        foreach (var pool in m_data.levelPools)
            names.Insert(0, pool.name ?? "");
        return JsonSerializer.Serialize(names, Records.Indented);
    }
}
