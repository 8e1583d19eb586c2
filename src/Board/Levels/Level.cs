using System.Text.Json;
using System.Text.Json.Serialization;

namespace Plumora.Board;

/// <summary>A level file. The fields of its records carry the names of the file's keys.</summary>
public sealed class Level
{
    private static readonly JsonSerializerOptions s_options = new()
    {
        IncludeFields = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        WriteIndented = true,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
        Converters =
        {
            new EnumNameConverter<TileObject.Type>(),
            new EnumNameConverter<GridTile.Type>(),
            new EnumNameConverter<LevelObjective.ObjectiveType>(),
            new EnumNameConverter<LevelObjective.ObjectiveGroupType>(),
            new EnumNameConverter<LevelDifficultyGroups>(),
        },
    };

    public LevelParams levelParams = new();
    public LevelData data = new();
    public string? levelHash;
    public string? bundle;

    /// <summary>The level's name. Set by whoever loads the level, like the two marks below.</summary>
    [JsonIgnore]
    public string assetName = "";

    [JsonIgnore]
    public bool isDownloadedData;

    [JsonIgnore]
    public bool isSafetyNetData;

    public static Level? Parse(string? text) => Parse(text, "");

    /// <summary>Reads a level from its text. An empty text gives none; a broken one throws a <see cref="LevelException"/>.</summary>
    public static Level? Parse(string? text, string assetName)
    {
        if (string.IsNullOrWhiteSpace(text))
        {
            return null;
        }

        Level? level;
        try
        {
            level = JsonSerializer.Deserialize<Level>(text, s_options);
        }
        catch (JsonException exception)
        {
            throw new LevelException($"Level {assetName} can't be read: {exception.Message}", exception);
        }

        if (level is not { levelParams: not null, data: not null })
        {
            throw new LevelException($"Level {assetName} has no parameters or no board.");
        }

        // A key may be written as null, which means the same as leaving it out.
        level.levelParams.tileObjectWeights ??= [];
        level.levelParams.spawnerWeights ??= [];
        level.data.tileTypes ??= [];
        level.data.tiles ??= [];
        level.data.tileObjectTypes ??= [];
        level.data.tileObjects ??= [];
        if (HasEmptyEntry(level.levelParams, level.data))
        {
            throw new LevelException($"Level {assetName} lists nothing where an entry should be.");
        }

        Array.ForEach(level.levelParams.spawnerWeights, static spawner => spawner.tileObjectWeights ??= []);
        Array.ForEach(level.levelParams.tileObjectWeights, static weight => weight.Validate());
        Array.ForEach(level.levelParams.spawnerWeights, static spawner => Array.ForEach(spawner.tileObjectWeights, static weight => weight.Validate()));
        level.assetName = assetName;
        return level;
    }

    public string ToText() => JsonSerializer.Serialize(this, s_options);

    /// <summary>A list may be missing, but what it lists has to be there.</summary>
    private static bool HasEmptyEntry(LevelParams levelParams, LevelData data)
    {
        string?[]?[] eggsColors = data.bombNestEggsColors ?? [];
        object?[]?[] lists =
        [
            levelParams.objectives,
            levelParams.tileObjectWeights,
            levelParams.spawnerWeights,
            .. levelParams.spawnerWeights.Select(static spawner => spawner?.tileObjectWeights),
            data.tileTypes,
            data.tiles,
            data.tileObjectTypes,
            data.tileObjects,
            data.startPortals,
            data.endPortals,
            data.bombNestPositions,
            eggsColors,
            .. eggsColors,
        ];
        return Array.Exists(lists, static list => list != null && Array.IndexOf(list, null) >= 0);
    }
}
