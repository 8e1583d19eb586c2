using System.Text.Json;
using Plumora.Engine;

namespace Plumora.Game.Player;

/// <summary>What saved files are made with. Another value makes every file that was saved before unreadable.</summary>
public sealed class StorageSettings
{
    private static readonly Lazy<StorageSettings> s_default = new(() => Read(ContentFiles.Default));

    private StorageSettings(JsonElement values)
    {
        TypeModule = values.GetProperty("typeModule").GetString()!;
        PasswordSuffix = values.GetProperty("passwordSuffix").GetString()!;
        Salt = values.GetProperty("salt").GetString()!;
    }

    /// <summary>Ends every type name in saved and sent records.</summary>
    public string TypeModule { get; }

    public string PasswordSuffix { get; }

    public string Salt { get; }

    /// <summary>The game's server reads and writes the same records, on threads without a world.</summary>
    public static StorageSettings Current => World.CurrentOrNone?.Slot<Holder>().Values ?? s_default.Value;

    private static StorageSettings Read(ContentFiles content)
    {
        string text = content.ReadText("settings/storage.json")
            ?? throw new InvalidOperationException("settings/storage.json is missing: saved players can't be read without it.");
        using var data = JsonDocument.Parse(text);
        return new StorageSettings(data.RootElement);
    }

    private sealed class Holder
    {
        public readonly StorageSettings Values = Read(World.Current.Content);
    }
}
