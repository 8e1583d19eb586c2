using System.Collections;
using System.Reflection;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Plumora.Game.Framework;

/// <summary>Values as text for log lines.</summary>
public static class JsonUtils
{
    private const int Deepest = 24;
    private const string Module = "Plumora";

    internal static readonly JsonSerializerOptions Compact = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>Indented JSON in which each object names its class first.</summary>
    public static string StringifyForDebug(object? value)
    {
        using var stream = new MemoryStream();
        var options = new JsonWriterOptions { Indented = true, NewLine = "\n", Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };
        using (var writer = new Utf8JsonWriter(stream, options))
            Write(writer, value, 0);
        return Encoding.UTF8.GetString(stream.ToArray());
    }

    private static void Write(Utf8JsonWriter writer, object? value, int depth)
    {
        switch (value)
        {
            case null:
                writer.WriteNullValue();
                break;
            case Enum or char or Guid or DateTime or DateTimeOffset or TimeSpan:
                writer.WriteStringValue(value.ToString());
                break;
            case string or ValueType when value is string || value.GetType().IsPrimitive || value is decimal:
                JsonSerializer.Serialize(writer, value, value.GetType(), Compact);
                break;
            case var _ when depth > Deepest:
                writer.WriteStringValue("...");
                break;
            case IDictionary map:
                writer.WriteStartObject();
                foreach (DictionaryEntry entry in map)
                {
                    writer.WritePropertyName(entry.Key.ToString() ?? "");
                    Write(writer, entry.Value, depth + 1);
                }

                writer.WriteEndObject();
                break;
            case IEnumerable list:
                writer.WriteStartArray();
                foreach (object? element in list)
                    Write(writer, element, depth + 1);
                writer.WriteEndArray();
                break;
            default:
                WriteObject(writer, value, depth);
                break;
        }
    }

    private static void WriteObject(Utf8JsonWriter writer, object value, int depth)
    {
        var type = value.GetType();
        writer.WriteStartObject();
        writer.WriteString("__type", (type.FullName ?? type.Name)[(type.Namespace is { } space ? space.Length + 1 : 0)..] + ", " + Module);
        const BindingFlags Open = BindingFlags.Instance | BindingFlags.Public;
        foreach (var field in type.GetFields(Open))
        {
            writer.WritePropertyName(field.Name);
            Write(writer, field.GetValue(value), depth + 1);
        }

        foreach (var property in type.GetProperties(Open))
        {
            if (!property.CanRead || property.GetIndexParameters().Length > 0)
                continue;
            writer.WritePropertyName(property.Name);
            Write(writer, property.GetValue(value), depth + 1);
        }

        writer.WriteEndObject();
    }
}
