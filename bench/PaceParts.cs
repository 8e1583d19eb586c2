using System.Text.RegularExpressions;
using Plumora.Board;
using Match = System.Text.RegularExpressions.Match;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.BoardView;
using Plumora.Game.Level;

namespace Plumora.Bench;

internal sealed partial class PaceParts() : Command("parts", "parts N [games] [v]")
{
    private sealed class Fixed(int game) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new DateTimeOffset(2026, 1, 5, 0, 0, 0, TimeSpan.Zero).AddTicks(game * 41);
    }

    [GeneratedRegex(@"^action #\d+ type (\w+)(?: tileObject (\w+))?.*isCompleted (\w+)  isAnimCompleted (\w+)", RegexOptions.Multiline)]
    private static partial Regex Line();

    public override int Run(string[] args)
    {
        Log.Sink = Environment.GetEnvironmentVariable("LOG") == null ? static (_, _) => { } : static (severity, message) => { if (severity == LogSeverity.Error) Console.WriteLine("ERROR " + message); };
        int number = int.TryParse(args[0], out int n) ? n : 0;
        int games = args.Length > 1 ? int.Parse(args[1]) : 5;
        bool verbose = args.Length > 2;
        List<float> all = [];
        Dictionary<string, float> sums = [];
        List<string> lines = [];
        string name = "", records = "";
        for (int game = 0; game < games; game++)
        {
            using var world = new World(new Fixed(game));
            world.Scenes.Register(LevelScene.Name, LevelScene.Build);
            GameManagers.Spawn();
            if (number == 0)
            {
                var made = LevelStore.Read(args[0]);
                name = made.assetName = Path.GetFileNameWithoutExtension(args[0]);
                GameManager.Instance!.Levels = new LevelCatalogue(made);
            }
            else
            {
                name = GameManager.Instance!.Levels.GetSagaLevelName(number - 1);
            }

            LookRandom.Seed(1 + game);
            GameManager.Instance!.PlayLevel(Math.Max(0, number - 1));
            float moved = -1, start = world.Time.Time;
            int turns = 0, count = 0;
            List<(string Key, float Time)> parts = [];
            while (count < 60 && world.Time.Time - start < 400)
            {
                world.Step();
                if (LevelManager.Instance is not { m_gridView: { } view } level)
                    continue;
                if (level.StateName is "LevelCompleted" or "LevelFailed")
                    break;
                if (level.Get<GridInput>() is { useAutoPlay: false } input)
                {
                    input.useAutoPlay = true;
                    input.autoMoveDelay = 0;
                }

                float now = world.Time.Time;
                if (moved >= 0 && view.IsReadyForGridInput && (Environment.GetEnvironmentVariable("OLD") != null || level.IsPlayerMoveState))
                {
                    count++;
                    all.Add(now - moved);
                    string text = string.Join(" | ", parts.Select(static part => $"{part.Key} {part.Time:0.00}"));
                    lines.Add($"{now - moved,5:0.0} g{game} t{turns} {text}{records}");
                    foreach (var (key, time) in parts)
                        sums[key] = sums.GetValueOrDefault(key) + time;
                    moved = -1;
                }

                if (level.TurnCounter != turns)
                {
                    turns = level.TurnCounter;
                    moved = now;
                    parts.Clear();
                    records = "";
                }

                if (moved >= 0)
                {
                    if (verbose && args[2] == "vvv" && records.Length < 200 && now - moved < 0.1f)
                        records = Records(view);
                    string key = Describe(view);
                    if (parts.Count > 0 && parts[^1].Key == key)
                        parts[^1] = (key, parts[^1].Time + world.Time.Delta);
                    else
                        parts.Add((key, world.Time.Delta));
                }
            }
        }

        if (all.Count == 0)
            return 0;
        all.Sort();
        Console.WriteLine($"{number,3} {name,-18} median {all[all.Count / 2],4:0.0} mean {all.Average(),4:0.0} 90% {all[all.Count * 9 / 10],4:0.0} longest {all[^1],4:0.0} of {all.Count}");
        if (args.Length > 2)
        {
            foreach (var (key, time) in sums.OrderByDescending(static pair => pair.Value).Take(25))
                Console.WriteLine($"   {time / all.Count,5:0.00} {key}");
            if (verbose && args[2].StartsWith("vv"))
                lines.ForEach(Console.WriteLine);
        }

        return 0;
    }

    private static string Records(GridView view)
    {
        var list = (List<GridViewEventInfo>)typeof(GridView).GetField("m_gridObjectEvents", System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Instance)!.GetValue(view)!;
        return string.Concat(list.GroupBy(static r => (r.m_timestamp, r.m_eventType, Reason: r.m_eventType switch { GridObjectEventType.Moved => r.m_moveReason.ToString(), GridObjectEventType.Disposed => r.m_disposeReason.ToString(), GridObjectEventType.TileObjectChanged => r.m_changeType.ToString(), _ => "" }))
            .Select(static g => $"\n      {g.Key.m_timestamp} {g.Key.m_eventType} {g.Key.Reason} x{g.Count()} {string.Join(",", g.Select(static r => r.m_tileObject?.TileObjectType.ToString()).Distinct().Take(6))} by {string.Join(",", g.Select(static r => r.m_changer?.TileObjectType.ToString()).Distinct().Take(4))}"));
    }

    private static string Describe(GridView view)
    {
        var kinds = new SortedSet<string>();
        bool falls = false;
        foreach (Match match in Line().Matches(view.GetActionsInfo()))
        {
            string kind = match.Groups[1].Value, piece = match.Groups[2].Value;
            if (piece.StartsWith("Matchable", StringComparison.Ordinal))
                piece = "fruit";
            if (kind is "Moved" or "HeroCascadingAction" && match.Groups[3].Value == "True")
                falls = true;
            else
                kinds.Add(kind.Replace("Action", "") + (piece.Length > 0 ? ":" + piece : ""));
        }

        string state = view.StateName;
        if (kinds.Count == 0 || (falls && state == "Cascading"))
            return state + (falls ? " falling" : " -");
        return state + " " + string.Join(",", kinds);
    }
}
