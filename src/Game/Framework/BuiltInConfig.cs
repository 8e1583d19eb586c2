using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>
/// The configuration that the game brings along. config/gameConfig.json is the record "gameConfig"; any file that isn't named like
/// a record adds to those that it names.
/// </summary>
public sealed class BuiltInConfig
{
    private static readonly JsonDocumentOptions s_authored = new()
    {
        CommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        AllowDuplicateProperties = false,
    };

    /// <summary>These records are lists, whose entries stand in the member "list" of their files.</summary>
    private static readonly string[] s_lists = ["offerConfig"];

    private static readonly Lazy<BuiltInConfig> s_own = new(() => new BuiltInConfig(ContentFiles.Default));

    private readonly ContentNames m_names = new("BuiltInConfig :: a value stands twice: ");
    private readonly Dictionary<string, JsonObject> m_parts = new()
    {
        ["gameConfig"] = [],
        ["masterConfig"] = [],
        ["gameData"] = [],
        ["shopConfig"] = [],
        ["shopOrderConfig"] = [],
        ["offerConfig"] = [],
        ["calendar"] = [],
        ["islandData"] = [],
        ["giftConfig"] = [],
        ["questConfig"] = [],
        ["serverConfig"] = [],
    };

    private readonly Dictionary<string, string> m_records;

    public BuiltInConfig() : this(World.Current.Content)
    {
    }

    /// <summary>For the server's threads, which have no world.</summary>
    public BuiltInConfig(ContentFiles content)
    {
        // What a feature adds to a list comes behind the record's own entries.
        foreach (string path in content.List("config", ".json").OrderByDescending(path => m_parts.ContainsKey(NameOf(path))))
        {
            try
            {
                ReadFile(path, content.ReadText(path)!);
            }
            catch (JsonException fault)
            {
                Log.Error($"BuiltInConfig :: {path} can't be read: {fault.Message}");
            }
        }

        m_records = m_parts.ToDictionary(part => part.Key, part => s_lists.Contains(part.Key)
            ? part.Value["list"]?.ToJsonString() ?? "[]"
            : part.Value.ToJsonString());
    }

    /// <summary>That of the running game; the server's threads have the program's own.</summary>
    public static BuiltInConfig Current => World.CurrentOrNone?.Slot<BuiltInConfig>() ?? s_own.Value;

    public IEnumerable<string> Names => m_records.Keys;

    /// <summary>Differs wherever a value does.</summary>
    public string Fingerprint => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(string.Concat(m_records.Values))));

    /// <summary>The whole record as JSON, joined from all files.</summary>
    public string Read(string record) => m_records[record];

    private static string NameOf(string path) => Path.GetFileNameWithoutExtension(path);

    private void ReadFile(string path, string text)
    {
        if (JsonNode.Parse(text, null, s_authored) is not JsonObject file)
            throw new JsonException("It must hold members.");
        if (m_parts.TryGetValue(NameOf(path), out var own))
        {
            Join(own, file, NameOf(path), path);
            return;
        }

        foreach (var (name, value) in file)
        {
            if (m_parts.TryGetValue(name, out var record) && value is JsonObject part)
                Join(record, part, name, path);
            else
                Log.Error($"BuiltInConfig :: {path} adds to {name}, which is no record");
        }
    }

    private void Join(JsonObject record, JsonObject part, string place, string file)
    {
        foreach (var (name, value) in part)
        {
            string inner = $"{place}.{name}";
            bool isNew = !record.ContainsKey(name);
            if (isNew)
            {
                m_names.Add(inner, file);
                record[name] = value switch { JsonObject => new JsonObject(), JsonArray => new JsonArray(), _ => value?.DeepClone() };
            }

            if (value is JsonObject members && record[name] is JsonObject known)
                Join(known, members, inner, file);
            else if (value is JsonArray entries && record[name] is JsonArray list)
                Append(list, entries, inner, file);
            else if (!isNew)
                m_names.Add(inner, file);
        }
    }

    /// <summary>An entry is known by its first member, such as the booster that a price is for; two files shouldn't both have it.</summary>
    private void Append(JsonArray list, JsonArray entries, string place, string file)
    {
        foreach (string key in entries.OfType<JsonObject>().Select(entry => entry.FirstOrDefault().ToString()).Distinct())
            m_names.Add(place + key, file);
        foreach (var entry in entries)
            list.Add(entry?.DeepClone());
    }
}
