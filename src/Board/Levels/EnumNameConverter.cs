/*
 * Lets JSON hold enumeration values as names, looked up by LevelText; a name it turns down becomes
 * a JsonException, which Level.Parse reports as a LevelException.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Plumora.Board;

/// <summary>Reads and writes the values of enumerations by their exact names.</summary>
internal sealed class EnumNameConverter<T> : JsonConverter<T>
    where T : struct, Enum
{
    public override T Read(ref Utf8JsonReader reader, System.Type typeToConvert, JsonSerializerOptions options)
    {
        // GetString throws an InvalidOperationException on a number, which Level.Parse doesn't
        // catch.
        string? name = reader.TokenType == JsonTokenType.String ? reader.GetString() : null;
        return LevelText.TryParse(name, out T value)
            ? value
            : throw new JsonException($"\"{name}\" is no value of {typeof(T).Name}.");
    }

    public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => writer.WriteStringValue(value.ToString());
}
