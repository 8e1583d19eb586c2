using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;

namespace Plumora.Board;

/// <summary>Writes a level as the game reads it: without what a reader assumes anyway, a row of the board a line.</summary>
public static class LevelFile
{
    public static string Write(Level level)
    {
        var file = JsonNode.Parse(level.ToText())!.AsObject();
        var rules = file["levelParams"]!.AsObject();
        Prune(rules, JsonNode.Parse(new Level().ToText())!["levelParams"]!.AsObject());
        PruneWeights(rules["tileObjectWeights"]);
        foreach (var spawner in rules["spawnerWeights"]?.AsArray() ?? [])
        {
            PruneWeights(spawner!["tileObjectWeights"]);
        }

        foreach (var objective in rules["objectives"]?.AsArray() ?? [])
        {
            Prune(objective!.AsObject(), Sample(new LevelParams { objectives = [new LevelObjective()] }, "objectives"));
        }

        var board = file["data"]!.AsObject();
        Prune(board, JsonNode.Parse(new Level().ToText())!["data"]!.AsObject());
        StringBuilder text = new();
        text.Append("{\n  \"levelParams\": {\n");
        text.AppendJoin(",\n", rules.Select(static rule => $"    \"{rule.Key}\": {WriteRule(rule.Value!)}"));
        text.Append("\n  },\n  \"data\": {\n");
        text.AppendJoin(",\n", board.Select(part => $"    \"{part.Key}\": {WritePart(part.Key, part.Value!, level.data.width)}"));
        text.Append("\n  },\n");
        string hash = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text.ToString())))[..8];
        text.Append(CultureInfo.InvariantCulture, $"  \"levelHash\": \"{hash}\"\n}}\n");
        return text.ToString();
    }

    private static string WriteRule(JsonNode value) =>
        value is JsonArray { Count: > 0 } list && list[0] is JsonObject
            ? $"[\n      {string.Join(",\n      ", list.Select(static item => item!.ToJsonString()))}\n    ]"
            : value.ToJsonString();

    private static string WritePart(string key, JsonNode value, int width) =>
        key is "tiles" or "tileObjects"
            ? $"[\n      {string.Join(",\n      ", value.AsArray().Chunk(width).Select(static row => string.Join(",", row.Select(static cell => cell!.ToJsonString()))))}\n    ]"
            : value.ToJsonString();

    private static void PruneWeights(JsonNode? weights)
    {
        foreach (var weight in weights?.AsArray() ?? [])
        {
            Prune(weight!.AsObject(), Sample(new LevelParams { tileObjectWeights = [new TileObjectWeight()] }, "tileObjectWeights"));
        }
    }

    private static JsonObject Sample(LevelParams rules, string list) =>
        JsonNode.Parse(new Level { levelParams = rules }.ToText())!["levelParams"]![list]![0]!.AsObject();

    private static void Prune(JsonObject record, JsonObject assumed)
    {
        foreach (string key in record.Select(static pair => pair.Key).ToArray())
        {
            if (key.StartsWith("IsEnabled", StringComparison.Ordinal) || JsonNode.DeepEquals(record[key], assumed[key]))
            {
                record.Remove(key);
            }
        }
    }
}
