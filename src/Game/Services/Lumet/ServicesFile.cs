using System.Text.Json;
using System.Text.Json.Serialization;
using Plumora.Board;
using Plumora.Engine;

namespace Lumet;

/// <summary>What the services keep on this device, whoever plays on it. A file that can't be read or written is as good as none.</summary>
public static class ServicesFile
{
    public static readonly JsonSerializerOptions Form = new(JsonSerializerDefaults.Web) { Converters = { new JsonStringEnumConverter() } };

    private static IDataFiles Files => World.Current.Data;

    public static string PathOf(string name) => Files.Root + "/services/" + name;

    public static T? Read<T>(string name) where T : class
    {
        try
        {
            return Files.Exists(PathOf(name)) ? JsonSerializer.Deserialize<T>(Files.Read(PathOf(name)), Form) : null;
        }
        catch (Exception fault) when (fault is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"ServicesFile :: {name} can't be read: {fault.Message}");
            return null;
        }
    }

    public static void Write<T>(string name, T? value) where T : class => Write(name, JsonSerializer.SerializeToUtf8Bytes(value, Form));

    public static void Write(string name, byte[] bytes)
    {
        try
        {
            Files.Replace(PathOf(name), bytes);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"ServicesFile :: {name} can't be written: {fault.Message}");
        }
    }
}
