using System.Text.Json;
using System.Text.Json.Serialization;
using Plumora.Engine;

namespace Lumet;

/// <summary>
/// What the services keep on this device, whoever plays on it. A file that can't be read is as good as none, but it may be whole:
/// nothing takes its place.
/// </summary>
public static class ServicesFile
{
    public static readonly JsonSerializerOptions Form = new(JsonSerializerDefaults.Web) { Converters = { new JsonStringEnumConverter() } };

    private static IDataFiles Files => World.Current.Data;

    private static HashSet<string> Unread => World.Current.Slot<UnreadFiles>().Names;

    public static string PathOf(string name) => Files.Root + "/services/" + name;

    public static T? Read<T>(string name) where T : class
    {
        try
        {
            return ReadBytes(name) is { } bytes ? JsonSerializer.Deserialize<T>(bytes, Form) : null;
        }
        catch (JsonException fault)
        {
            Log.Error($"ServicesFile :: {name} can't be read: {fault.Message}");
            return null;
        }
    }

    public static byte[]? ReadBytes(string name)
    {
        try
        {
            return !Unread.Contains(name) && Files.Exists(PathOf(name)) ? PatientFile.Read(() => Files.Read(PathOf(name))) : null;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Unread.Add(name);
            Log.Error($"ServicesFile :: {name} can't be read: {fault.Message}");
            return null;
        }
    }

    public static void Write<T>(string name, T? value) where T : class => Write(name, JsonSerializer.SerializeToUtf8Bytes(value, Form));

    /// <summary>Writing waits for the disk, so what stands there already isn't written again.</summary>
    public static void Write(string name, byte[] bytes)
    {
        if (ReadBytes(name)?.AsSpan().SequenceEqual(bytes) == true || Unread.Contains(name))
            return;
        try
        {
            Files.Replace(PathOf(name), bytes);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"ServicesFile :: {name} can't be written: {fault.Message}");
        }
    }

    /// <summary>Deletes a file or a whole folder. One that somebody else holds open stays.</summary>
    public static void Discard(string path)
    {
        try
        {
            if (Files.FolderExists(path))
                Files.DeleteFolder(path);
            else if (Files.Exists(path))
                Files.Delete(path);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Warning("ServicesFile :: a leftover stays for now: " + fault.Message);
        }
    }

    private sealed class UnreadFiles
    {
        public readonly HashSet<string> Names = [];
    }
}
