/*
 * Moves a user's preferences between the dictionary in m_usersData and the JSON text of that
 * user's file. LoadUserData makes sure that a file exists, reads it and lets Parse fill the
 * dictionary; SaveUserData goes the other way through Print. Encryption, caching and the replacing
 * of files happen in ReadAllText and WriteAllText.
 */
using System.Buffers;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Plumora.Game.Player;

/// <summary>A user's dictionary as the text of a file.</summary>
public sealed partial class UserPrefs
{
    private static readonly JsonWriterOptions s_writing = new()
    {
        Indented = true,
        NewLine = "\n",
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
    };

    public void LoadUserData(string userId)
    {
        // A second load keeps the dictionary in memory, so changes that aren't saved yet aren't
        // lost.
        if (m_usersData.ContainsKey(userId))
            return;
        string path = PrefsPathOf(userId);
        EnsureFile(path);
        m_usersData[userId] = Parse(ReadAllText(path));
    }

    /// <summary>Answers whether the user's file holds everything that the dictionary does.</summary>
    public bool SaveUserData(string userId) => SaveUserData(userId, null);

    /// <summary>
    /// With no failedLater the file is written before this returns. Otherwise the work goes to
    /// StartWriting, and true means only that it was handed over; a later fault is meant for the
    /// callback.
    /// </summary>
    private bool SaveUserData(string userId, Action<Exception>? failedLater)
    {
        if (!m_usersData.TryGetValue(userId, out var data))
            return true;
        try
        {
            // Print runs before the file is touched, so a value that can't be written leaves the
            // old file as it was.
            return WriteAllText(PrefsPathOf(userId), Print(data), failedLater);
        }
        catch (Exception fault) when (fault is JsonException or ArgumentException or InvalidOperationException)
        {
            Log.Error("UserPrefs :: SaveUserData :: " + fault);
            return false;
        }
    }

    private static string Print(Dictionary<string, object> data)
    {
        var buffer = new ArrayBufferWriter<byte>();
        // The writer has to be disposed before the buffer is read, because only then is all its
        // output flushed.
        using (var writer = new Utf8JsonWriter(buffer, s_writing))
        {
            writer.WriteStartObject();
            foreach (var (key, value) in data)
            {
                // Values of other kinds are left out, as are NaN and infinity, which JSON can't
                // express and which would make the writer throw. The kind itself isn't stored: a
                // float of 2 is written as 2 and comes back as an int.
                switch (value)
                {
                    case string text: writer.WriteString(key, text); break;
                    case int number: writer.WriteNumber(key, number); break;
                    case long number: writer.WriteNumber(key, number); break;
                    case float number when float.IsFinite(number): writer.WriteNumber(key, number); break;
                }
            }

            writer.WriteEndObject();
        }

        return Encoding.UTF8.GetString(buffer.WrittenSpan);
    }

    private static Dictionary<string, object> Parse(string text)
    {
        var data = new Dictionary<string, object>();
        if (text.Length == 0)
        {
            Log.Error("UserPrefs :: LoadUserData :: userData is null");
            return data;
        }

        try
        {
            using var stored = JsonDocument.Parse(text);
            foreach (var entry in stored.RootElement.EnumerateObject())
            {
                // Nulls are skipped, and of repeated names the last value that isn't null wins.
                // Value picks the narrowest kind: 7 is an int, 5000000000 a long, 1.5 a float.
                if (Value(entry.Value) is { } value)
                    data[entry.Name] = value;
            }
        }
        catch (Exception fault) when (fault is JsonException or InvalidOperationException)
        {
            Log.Error("UserPrefs :: LoadUserData :: exception while deserializing " + fault.Message);
            // A fault can come in the middle of the loop, so what was read until then is thrown
            // away: the result is the whole file or nothing.
            data.Clear();
        }

        return data;
    }

    /// <summary>Kinds that the store doesn't know are kept as their text, so that a foreign file loses nothing.</summary>
    private static object? Value(JsonElement stored) => stored.ValueKind switch
    {
        JsonValueKind.String => stored.GetString(),
        JsonValueKind.Number when stored.TryGetInt32(out int number) => number,
        JsonValueKind.Number when stored.TryGetInt64(out long number) => number,
        JsonValueKind.Number => (float)stored.GetDouble(),
        JsonValueKind.True => 1,
        JsonValueKind.False => 0,
        JsonValueKind.Null or JsonValueKind.Undefined => null,
        _ => stored.GetRawText(),
    };
}
