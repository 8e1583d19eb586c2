using System.Text.Json;
using Plumora.Engine;

namespace Plumora.Game.Player;

/// <summary>What saved files are made with. Another value makes every file that was saved before unreadable.</summary>
public sealed class StorageSettings
{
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

    public static StorageSettings Current => World.Current.Slot<Holder>().Values;

    private sealed class Holder
    {
        public readonly StorageSettings Values = Read();

        private static StorageSettings Read()
        {
            string text = World.Current.Content.ReadText("settings/storage.json")
                ?? throw new InvalidOperationException("settings/storage.json is missing: saved players can't be read without it.");
            using var data = JsonDocument.Parse(text);
            return new StorageSettings(data.RootElement);
        }
    }
}
