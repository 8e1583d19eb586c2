using System.Text.Json;
using System.Text.Json.Serialization;

namespace Plumora.Game.Player;

/// <summary>The log of a player on its way to the server, who must know the id of each entry, also of one that it can't read.</summary>
public sealed class OperationListConverter : JsonConverter<List<Inventory.OperationBase>>
{
    public override List<Inventory.OperationBase> Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        if (reader.TokenType != JsonTokenType.StartArray)
            throw new JsonException("The operations are no list.");
        var hinted = Records.Hinted;
        var list = new List<Inventory.OperationBase>();
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
        {
            var start = reader;
            if (Records.ReadEntry<Inventory.OperationBase>(ref reader, hinted) is { } known)
                list.Add(known);
            else if (ReadId(start) is { } unknown)
                list.Add(unknown);
        }

        return list;
    }

    public override void Write(Utf8JsonWriter writer, List<Inventory.OperationBase> value, JsonSerializerOptions options) =>
        JsonSerializer.Serialize(writer, value, Records.Hinted);

    private static UnknownOperation? ReadId(Utf8JsonReader start)
    {
        using var entry = JsonDocument.ParseValue(ref start);
        return entry.RootElement.ValueKind == JsonValueKind.Object && Text("opId") is { } id ? new UnknownOperation { opId = id, action = Text("action") } : null;

        string? Text(string name) =>
            entry.RootElement.TryGetProperty(name, out var text) && text.ValueKind == JsonValueKind.String ? text.GetString() : null;
    }
}

/// <summary>Something that a game of another version did.</summary>
public sealed class UnknownOperation : Inventory.OperationBase
{
    protected override bool Run(PlayerRecords player, bool show) => false;
}
