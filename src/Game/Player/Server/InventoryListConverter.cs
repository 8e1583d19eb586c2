using System.Text.Json;
using System.Text.Json.Serialization;

namespace Plumora.Game.Player;

/// <summary>The player's items as the server sends them: each names its class, and what names none stays plain data.</summary>
public sealed class InventoryListConverter : JsonConverter<object[]>
{
    public override object[] Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        using var list = JsonDocument.ParseValue(ref reader);
        if (list.RootElement.ValueKind != JsonValueKind.Array)
            throw new JsonException("The items are no list.");
        return [.. list.RootElement.EnumerateArray().Select(entry => Records.Read<InventoryItemBase>(entry) ?? (object)entry.Clone())];
    }

    public override void Write(Utf8JsonWriter writer, object[] value, JsonSerializerOptions options)
    {
        writer.WriteStartArray();
        foreach (object entry in value)
        {
            if (entry is InventoryItemBase item)
                JsonSerializer.Serialize(writer, item, Records.Hinted);
            else
                JsonSerializer.Serialize(writer, entry, options);
        }

        writer.WriteEndArray();
    }
}
