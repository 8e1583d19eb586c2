using System.Globalization;

namespace Plumora.Board;

/// <summary>Reads a level from the short text in which authors write it; content/levels/README.md describes it.</summary>
public static class LevelMap
{
    private const int ColourWeight = 10;

    /// <summary>Letters that every map may use. A map's own "where" lines come first.</summary>
    private static readonly Dictionary<string, string> s_commonSigns = new()
    {
        ["o"] = "?",
        ["_"] = "PassThrough:.",
        ["~"] = "Water:?",
        ["m"] = "Mud1:?",
        ["M"] = "Mud2:?",
        ["X"] = "Static4",
    };

    public static Level Parse(string text, string name)
    {
        string[] lines = [.. text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Where(static line => !line.StartsWith("//", StringComparison.Ordinal))];
        int board = Array.IndexOf(lines, "board");
        if (board < 0)
        {
            throw new LevelException($"Level {name} has no line \"board\" with its rows below.");
        }

        var rules = lines[..board].ToLookup(static line => line.StartsWith("where ", StringComparison.Ordinal));
        Dictionary<string, string> signs = new(s_commonSigns);
        ReadLines(rules[true], words => signs[words[1]] = words[3]);
        Level level = new() { assetName = name, data = BoardText.Parse(string.Join('\n', lines[(board + 1)..].Select(row => Spell(row, signs)))) };
        ReadLines(rules[false], words => ReadRule(level, words[0], words[1..]));
        NameBoss(level.data);
        return level;
    }

    /// <summary>A fault names the line, since that is what whoever wrote the map has to look at.</summary>
    private static void ReadLines(IEnumerable<string> lines, Action<string[]> read)
    {
        foreach (string line in lines)
        {
            try
            {
                read(line.Split(' ', StringSplitOptions.RemoveEmptyEntries));
            }
            catch (Exception fault) when (fault is LevelException or ArgumentException or IndexOutOfRangeException)
            {
                throw new LevelException($"The line \"{line}\": {(fault is IndexOutOfRangeException ? "something is missing in it." : fault.Message)}");
            }
        }
    }

    private static string Spell(string row, Dictionary<string, string> signs) =>
        string.Join(' ', row.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(cell => signs.GetValueOrDefault(cell, cell)));

    private static void ReadRule(Level level, string rule, string[] words)
    {
        var rules = level.levelParams;
        switch (rule)
        {
            case "moves":
                rules.turns = ReadNumber(words[0]);
                break;
            case "start":
                rules.initialSeed = -ReadNumber(words[0]);
                break;
            case "hard":
                rules.difficultyGroup = Enum.Parse<LevelDifficultyGroups>(words[0]);
                break;
            case "goals":
                Array.ForEach(words, goal => AddGoal(rules, goal));
                break;
            case "colours":
                rules.tileObjectWeights = [.. rules.tileObjectWeights, .. words.Select(ReadColour)];
                break;
            case "also":
                rules.tileObjectWeights = [.. rules.tileObjectWeights, ReadWeight(words)];
                break;
            case "spawner":
                AddToSpawner(rules, ReadNumber(words[0]), ReadWeight(words[1..]));
                break;
            case "boss":
                rules.bossHP = ReadNumber(words[0]);
                rules.bossRedStateHP = ReadNumber(words[1]);
                break;
            case "enemies":
                rules.predefinedEnemyMoves = Array.ConvertAll(words, ReadNumber);
                break;
            case "birds":
                rules.predefinedBoosters = [.. rules.predefinedBoosters ?? [], ReadSpot(words)];
                break;
            case "feeder":
                level.data.gridFeederHeight = ReadNumber(words[0]);
                break;
            case "portal":
                level.data.startPortals = [.. level.data.startPortals ?? [], words[0]];
                level.data.endPortals = [.. level.data.endPortals ?? [], words[2]];
                break;
            case "nest":
                level.data.bombNestPositions = [.. level.data.bombNestPositions ?? [], words[0]];
                level.data.bombNestEggsColors = [.. level.data.bombNestEggsColors ?? [], [.. words[1..].Select(word => GetColour(word).ToString())]];
                break;
            default:
                throw new LevelException($"Level {level.assetName}: there is no rule \"{rule}\".");
        }
    }

    /// <summary>"3*20", "mud", "grass*30", "ice", "Static1" (all of them) or "Hero1*5".</summary>
    private static void AddGoal(LevelParams rules, string goal)
    {
        string[] parts = goal.Split('*');
        int count = parts.Length > 1 ? ReadNumber(parts[1]) : -1;
        switch (parts[0])
        {
            case "mud":
                rules.destroyAllMud = true;
                break;
            case "goo":
                rules.destroyAllGoo = true;
                break;
            case "fish":
                rules.rescueAllFishes = true;
                break;
            case "enemies":
                rules.killAllEnemies = true;
                break;
            case "mushrooms":
                rules.killAllMushrooms = true;
                break;
            case "flowers":
                rules.destroyAllFlowers = true;
                break;
            case "reinforced":
                rules.destroyAllReinforcedCrates = true;
                break;
            case "gems":
                rules.destroyAllColoredLava = true;
                break;
            case "grass" when count < 0:
                rules.spreadAllGrass = true;
                break;
            case "grass":
                rules.spreadPartGrass = true;
                rules.spreadPartGrassValue = count;
                break;
            default:
                LevelObjective objective = char.IsLetter(goal[0]) && Enum.TryParse(parts[0], out LevelObjective.ObjectiveGroupType group)
                    ? new() { tileObjectGroupType = group, isDynamic = group == LevelObjective.ObjectiveGroupType.Ice || count < 0 }
                    : new() { tileObjectType = GetColour(parts[0]) };
                objective.count = count;
                rules.objectives = [.. rules.objectives ?? [], objective];
                break;
        }
    }

    private static TileObjectWeight ReadColour(string word)
    {
        string[] parts = word.Split('*');
        return new TileObjectWeight
        {
            tileObjectType = GetColour(parts[0]),
            weight = parts.Length > 1 ? ReadNumber(parts[1]) : ColourWeight,
        };
    }

    /// <summary>A piece, its weight, then any of "later", "turn=", "level=", "min=" and "max=".</summary>
    private static TileObjectWeight ReadWeight(string[] words)
    {
        TileObjectWeight weight = new() { tileObjectType = GetColour(words[0]), weight = ReadNumber(words[1]) };
        foreach (string word in words[2..])
        {
            string[] parts = word.Split('=');
            int number = parts.Length > 1 ? ReadNumber(parts[1]) : 0;
            switch (parts[0])
            {
                case "later":
                    weight.enabledOnStart = false;
                    break;
                case "turn":
                    weight.maxPerTurn = number;
                    break;
                case "level":
                    weight.maxPerLevel = number;
                    break;
                case "min":
                    weight.minTotal = number;
                    break;
                case "max":
                    weight.maxTotal = number;
                    break;
                default:
                    throw new LevelException($"There is no limit \"{word}\".");
            }
        }

        weight.Validate();
        return weight;
    }

    /// <summary>A spawner with pieces of its own gives nothing else.</summary>
    private static void AddToSpawner(LevelParams rules, int index, TileObjectWeight weight)
    {
        while (rules.spawnerWeights.Length <= index)
        {
            rules.spawnerWeights = [.. rules.spawnerWeights, new SpawnerWeight()];
        }

        var spawner = rules.spawnerWeights[index];
        spawner.overrideBase = true;
        spawner.tileObjectWeights = [.. spawner.tileObjectWeights ?? [], weight];
    }

    private static TileObjectSpot ReadSpot(string[] words)
    {
        var position = LevelText.ParsePosition(words[1]);
        return new TileObjectSpot { tileObjectType = GetColour(words[0]), tileX = position.x, tileY = position.y };
    }

    private static void NameBoss(LevelData board)
    {
        for (int i = 0; i < board.tileObjects.Length; i++)
        {
            foreach (int piece in board.tileObjects[i])
            {
                if (board.tileObjectTypes[piece] is "Grandhog" or "VacuumPig" or "TruffleHog")
                {
                    board.bossName = board.tileObjectTypes[piece];
                    board.bossPositions = [string.Create(CultureInfo.InvariantCulture, $"{i % board.width},{i / board.width}")];
                }
            }
        }
    }

    private static TileObject.Type GetColour(string word) =>
        word is [>= '1' and <= '8'] ? TileObject.Type.Matchable1 + (word[0] - '1') : LevelText.ParseTileObjectType(word);

    private static int ReadNumber(string word) =>
        int.TryParse(word, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number)
            ? number
            : throw new LevelException($"\"{word}\" should be a number.");
}
