using System.IO.Enumeration;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using Lumet;

namespace Plumora.Game;

public sealed partial class GameStage
{
    /// <summary>What this run has told of play, as it lies on the device.</summary>
    public List<(string Name, Dictionary<string, string> Values)> ReadTold() =>
    [
        .. Encoding.UTF8.GetString(Disk.Read(ServicesFile.PathOf("events.jsonl"))).Split('\n', StringSplitOptions.RemoveEmptyEntries)
            .Select(static line => JsonDocument.Parse(line).RootElement)
            .Select(static told => (told.GetProperty("name").GetString()!, told.GetProperty("parameters").Deserialize<Dictionary<string, string>>()!)),
    ];

    /// <summary>
    /// Answers those of the expected events that weren't told, each with what came nearest to it. One stands on a line, as
    /// "name key=value key=value"; a * stands for anything but nothing.
    /// </summary>
    public string FindUntold(string expected)
    {
        var all = ReadTold();
        var missing = new StringBuilder();
        foreach (string line in expected.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            string name = line.Split(' ')[0];
            var wanted = OwnValue().Matches(line).Select(static match => (Key: match.Groups[1].Value, Value: match.Groups[2].Value)).ToList();
            var near = all.Where(told => Fits(told.Name, name)).Select(told => (told.Values, Count: wanted.Count(value => Fits(told.Values.GetValueOrDefault(value.Key), value.Value))))
                .OrderByDescending(static told => told.Count).FirstOrDefault();
            if (near.Values == null)
                missing.AppendLine(line).AppendLine("    never");
            else if (near.Count < wanted.Count)
                missing.AppendLine(line).AppendLine("    but " + string.Join(' ', wanted.Select(value => $"{value.Key}={near.Values.GetValueOrDefault(value.Key, "(none)")}")));
        }

        return missing.ToString();
    }

    private static bool Fits(string? text, string wanted) =>
        text == wanted || (text is { Length: > 0 } && FileSystemName.MatchesSimpleExpression(wanted, text, ignoreCase: false));

    [GeneratedRegex(@" (\w+)=(.*?)(?= \w+=|$)")]
    private static partial Regex OwnValue();
}
