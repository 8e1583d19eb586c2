/*
 * Turns game records into JSON and back with shared serializer options built by Make: two fixed
 * ones without class names, and others cached per type module that write class names into objects.
 * Make hangs modifiers on the type resolver, which drop properties, keep nulls out and add the
 * names as each type is first used. ReadList walks a stored array through ReadEntry and Read, so
 * that an entry that can't be understood is dropped and the rest survive. Overwrite instead fills
 * an existing record field by field. The converters at the end settle how numbers, times and
 * colours look.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using Plumora.Engine;
using Plumora.Game.Quests;

namespace Plumora.Game.Player;

/// <summary>
/// Records as JSON: their public fields by name, kinds by their names. Stored belongings also name the class of every object, and
/// only the classes listed here can be named.
/// </summary>
public static class Records
{
    private const string TypeHint = "__type";

    /// <summary>
    /// Public nested operations of Inventory join by themselves through reflection; any other class
    /// has to be added by hand. An object of an unlisted class makes writing throw when it is held
    /// by a base that has listed classes, and its name is refused on reading.
    /// </summary>
    private static readonly Type[] s_classes =
    [
        .. typeof(Inventory).GetNestedTypes().Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(Inventory.OperationBase))),
        typeof(InventoryItemBase),
        typeof(ConsumableInventoryItem),
        typeof(LivesInventoryItem),
        typeof(HatchlingInventoryItem),
        typeof(DecorationInventoryItem),
        typeof(LevelBoundInventoryItem),
        typeof(InventoryRewardItem),
        typeof(EventScore),
        typeof(DailyQuest),
        typeof(LevelsQuest),
        typeof(SingleLifeLevelsQuest),
        typeof(DiggerQuest),
        typeof(QuestClearObjective),
        typeof(QuestCollectObjective),
        typeof(QuestCompleteLevelsObjective),
        typeof(DiggerObjective),
    ];

    /// <summary>
    /// The module is part of the key because it is baked into every class name, and
    /// StorageSettings.Current can differ between worlds. Requests may come from several threads at
    /// once, hence the concurrent dictionary.
    /// </summary>
    private static readonly ConcurrentDictionary<(string Module, bool Indented), JsonSerializerOptions> s_hinted = new();

    private static readonly ConcurrentDictionary<string, JsonSerializerOptions> s_sent = new();

    /// <summary>Configuration and the server's answers.</summary>
    public static JsonSerializerOptions Plain { get; } = Make(indented: false, null);

    public static JsonSerializerOptions Indented { get; } = Make(indented: true, null);

    /// <summary>Belongings and what was done with them: each object says first what it is.</summary>
    public static JsonSerializerOptions Hinted => MakeHinted(indented: false);

    public static JsonSerializerOptions HintedIndented => MakeHinted(indented: true);

    /// <summary>What is sent to the game's server: every object says what it is, also those that nobody has to tell apart.</summary>
    public static JsonSerializerOptions Sent => s_sent.GetOrAdd(StorageSettings.Current.TypeModule, static module => Make(false, module, NameAll));

    /// <summary>The object that an entry says it is; none when it says nothing or nothing that is allowed here.</summary>
    public static T? Read<T>(JsonElement entry) where T : class
    {
        // TryGetProperty throws on anything but an object, so the kind is checked first. It finds
        // the hint at any position, not just in front.
        if (entry.ValueKind != JsonValueKind.Object || !entry.TryGetProperty(TypeHint, out _))
            return null;
        try
        {
            // The hint has to name a listed class that fits T; another name ends as a
            // JsonException and so as null.
            return entry.Deserialize<T>(Hinted);
        }
        catch (Exception fault) when (fault is JsonException or NotSupportedException)
        {
            Log.Warning($"Records :: an entry is no {typeof(T).Name} and was dropped: {fault.Message}");
            return null;
        }
    }

    /// <summary>The entries of a stored list that can be read; throws when the text is no list.</summary>
    public static List<T> ReadList<T>(string text) where T : class
    {
        var list = new List<T>();
        var options = Hinted;
        var reader = new Utf8JsonReader(Encoding.UTF8.GetBytes(text));
        // Text that isn't JSON at all already throws a JsonException from the reader itself, so
        // callers meet one kind of fault for both cases.
        if (!reader.Read() || reader.TokenType != JsonTokenType.StartArray)
            throw new JsonException("The text is no list.");
        // ReadEntry leaves the reader on the last token of its entry, even when it drops it. The
        // next Read therefore lands on the following entry or on the end of this list, never
        // inside an entry.
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
        {
            if (ReadEntry<T>(ref reader, options) is { } known)
                list.Add(known);
        }

        return list;
    }

    /// <summary>What the game itself stored names its class first; whatever doesn't is looked at with more patience.</summary>
    internal static T? ReadEntry<T>(ref Utf8JsonReader reader, JsonSerializerOptions options) where T : class
    {
        // The reader is a struct, so this copy is a bookmark: assigning it back undoes every Read
        // made since.
        var start = reader;
        if (reader.TokenType == JsonTokenType.StartObject && reader.Read() && reader.TokenType == JsonTokenType.PropertyName
            && reader.ValueTextEquals(TypeHint))
        {
            // Deserialize has to begin at the opening brace, but the look at the first name has
            // moved past it.
            reader = start;
            try
            {
                return JsonSerializer.Deserialize<T>(ref reader, options);
            }
            catch (Exception fault) when (fault is JsonException or NotSupportedException)
            {
                // The patient way below says what is wrong with it.
            }
        }

        // ParseValue consumes the whole entry before Read judges it, which keeps ReadList in step
        // when the result is null. Broken JSON inside the entry still throws from here and ends
        // the list.
        reader = start;
        using var entry = JsonDocument.ParseValue(ref reader);
        return Read<T>(entry.RootElement);
    }

    /// <summary>
    /// Elements are written as T, so they get a class name only when T is unsealed and has listed
    /// classes under it. ReadList drops entries without a name.
    /// </summary>
    public static string WriteList<T>(List<T> list) where T : class => JsonSerializer.Serialize(list, Hinted);

    /// <summary>Sets the members that a text holds and leaves the others, also when one of them can't be read.</summary>
    public static void Overwrite(object record, string text)
    {
        string name = record.GetType().Name;
        try
        {
            // Parse goes through the whole text before any field is set, so broken JSON changes
            // nothing in the record. A root that is no object throws at EnumerateObject and ends
            // in the same log line.
            using var stored = JsonDocument.Parse(text);
            foreach (var entry in stored.RootElement.EnumerateObject())
            {
                // GetField matches public fields only, and by exact case; entries without such a
                // field are passed over.
                if (record.GetType().GetField(entry.Name) is { } member)
                    Overwrite(record, member, entry.Value);
            }
        }
        catch (Exception fault) when (fault is JsonException or InvalidOperationException)
        {
            Log.Error($"Records :: the text is no {name}: {fault.Message}");
        }
    }

    private static void Overwrite(object record, FieldInfo member, JsonElement stored)
    {
        try
        {
            // A null leaves a class-typed field as it is, but an int or long field becomes 0,
            // because its converter reads null as a number.
            if (stored.Deserialize(member.FieldType, Plain) is { } value)
                member.SetValue(record, value);
        }
        catch (JsonException fault)
        {
            // Caught per member, so the loop in the caller goes on with the next one.
            Log.Error($"Records :: {record.GetType().Name}.{member.Name} can't be read: {fault.Message}");
        }
    }

    private static JsonSerializerOptions MakeHinted(bool indented) =>
        s_hinted.GetOrAdd((StorageSettings.Current.TypeModule, indented), static form => Make(form.Indented, form.Module));

    private static JsonSerializerOptions Make(bool indented, string? module, Action<JsonTypeInfo, string>? more = null)
    {
        // Modifiers run in the order they are added, and that order matters. KeepFields removes
        // whatever isn't backed by a field, so it would throw out the hint that NameAll inserts if
        // it came later; NameAll in turn looks at what NameClasses has set.
        var resolver = new DefaultJsonTypeInfoResolver();
        resolver.Modifiers.Add(KeepFields);
        if (module != null)
            resolver.Modifiers.Add(type => NameClasses(type, module));
        if (module != null && more != null)
            resolver.Modifiers.Add(type => more(type, module));
        // Out-of-order metadata is allowed for entries whose hint isn't in front, which ReadEntry
        // passes on to Read. The fixed line break gives the same text on every system.
        var options = new JsonSerializerOptions
        {
            IncludeFields = true,
            WriteIndented = indented,
            NewLine = "\n",
            Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
            AllowOutOfOrderMetadataProperties = true,
            TypeInfoResolver = resolver,
            Converters = { new JsonStringEnumConverter(), new WholeNumber(), new LongWholeNumber(), new UtcTime(), new HexColor() },
        };
        // The options are shared by all callers, so they are locked before anyone gets them.
        options.MakeReadOnly();
        return options;
    }

    private static void KeepFields(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object)
            return;
        // Goes backwards because RemoveAt shifts the later members down.
        for (int i = type.Properties.Count - 1; i >= 0; i--)
        {
            var member = type.Properties[i];
            if (member.AttributeProvider is not FieldInfo)
            {
                type.Properties.RemoveAt(i);
            }
            else if (member.Set is { } set && !member.PropertyType.IsValueType && !type.Type.IsAssignableTo(typeof(InventoryItemBase)))
            {
                // Wraps the setter of class-typed fields, so a list stored as [a, null, b] arrives
                // as [a, b]. Inventory items are left out by the condition above and do take
                // nulls.
                member.Set = (record, value) =>
                {
                    // A null never takes the place of what a new record holds.
                    if (value != null)
                        set(record, WithoutNulls(value));
                };
            }
        }
    }

    /// <summary>Nobody who walks a list of records expects holes in it.</summary>
    private static object WithoutNulls(object value)
    {
        if (value is not System.Collections.IList list || !list.Contains(null))
            return value;
        if (value is Array array)
        {
            object[] kept = [.. array.Cast<object?>().OfType<object>()];
            // An array can't shrink, and an object[] wouldn't fit a field of type string[], so a
            // new array of the same element type is made. For example, {"a", null, "b"} becomes a
            // string[] of length 2.
            var whole = Array.CreateInstance(array.GetType().GetElementType()!, kept.Length);
            kept.CopyTo(whole, 0);
            return whole;
        }

        // Lists are cleaned in place. Going forwards would skip the second of two neighbouring
        // nulls, since it slides into the place just checked.
        for (int i = list.Count - 1; i >= 0; i--)
        {
            if (list[i] == null)
                list.RemoveAt(i);
        }

        return list;
    }

    private static void NameClasses(JsonTypeInfo type, string module)
    {
        // Whoever holds a sealed class by a base of it gets its name from there.
        if (type.Kind != JsonTypeInfoKind.Object || type.Type.IsSealed || !s_classes.Any(type.Type.IsAssignableFrom))
            return;
        // Failing on an unlisted class stops the write, where a fallback would quietly store the
        // object as its base and lose its own fields.
        var names = new JsonPolymorphismOptions
        {
            TypeDiscriminatorPropertyName = TypeHint,
            UnknownDerivedTypeHandling = JsonUnknownDerivedTypeHandling.FailSerialization,
        };
        // A class is assignable from itself, so a listed type also gets its own name and not just
        // those of its subclasses.
        foreach (var known in s_classes.Where(type.Type.IsAssignableFrom))
            names.DerivedTypes.Add(new JsonDerivedType(known, NameOf(known) + ", " + module));
        type.PolymorphismOptions = names;
    }

    private static void NameAll(JsonTypeInfo type, string module)
    {
        // Types that NameClasses has set up write their name already. Lists, dictionaries and
        // simple values aren't of kind Object and have no place for one.
        if (type.Kind != JsonTypeInfoKind.Object || type.PolymorphismOptions != null)
            return;
        string name = NameOf(type.Type) + ", " + module;
        var hint = type.CreateJsonPropertyInfo(typeof(string), TypeHint);
        hint.Get = _ => name;
        // The lowest order keeps the hint in front even of fields that carry an order of their
        // own.
        hint.Order = int.MinValue;
        type.Properties.Insert(0, hint);
    }

    /// <summary>
    /// Gives "Outer+Inner" for nested classes and leaves the namespace out, so names must be unique
    /// among the listed classes. They also stand in saved files: after a class is renamed, entries
    /// with the old name are dropped on reading.
    /// </summary>
    private static string NameOf(Type type) => type.DeclaringType is { } outer ? NameOf(outer) + "+" + type.Name : type.Name;

    /// <summary>Whole numbers written wider or with a fraction by others still count, as near as they fit.</summary>
    private sealed class WholeNumber : JsonConverter<int>
    {
        public override bool HandleNull => true;

        /// <summary>
        /// The token kind is checked first because TryGetInt32 throws on anything but a number.
        /// What doesn't fit goes through Loose and is clamped: 3.7 becomes 3, 5000000000 becomes
        /// 2147483647 and null becomes 0.
        /// </summary>
        public override int Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.TokenType == JsonTokenType.Number && reader.TryGetInt32(out int value)
                ? value
                : (int)Math.Clamp(Loose(ref reader), int.MinValue, int.MaxValue);

        public override void Write(Utf8JsonWriter writer, int value, JsonSerializerOptions options) => writer.WriteNumberValue(value);
    }

    private sealed class LongWholeNumber : JsonConverter<long>
    {
        public override bool HandleNull => true;

        public override long Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => Loose(ref reader);

        public override void Write(Utf8JsonWriter writer, long value, JsonSerializerOptions options) => writer.WriteNumberValue(value);
    }

    /// <summary>
    /// A double is used only when no long fits, as it would lose the last digits of large whole
    /// numbers. Its fraction is cut off, not rounded. Numbers in quotes are refused.
    /// </summary>
    private static long Loose(ref Utf8JsonReader reader) => reader.TokenType switch
    {
        JsonTokenType.Null => 0,
        JsonTokenType.Number when reader.TryGetInt64(out long value) => value,
        JsonTokenType.Number => (long)Math.Clamp(reader.GetDouble(), long.MinValue, long.MaxValue),
        // Without words of its own the fault tells which value it is.
        _ => throw new JsonException(),
    };

    private sealed class HexColor : JsonConverter<Color>
    {
        public override Color Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => Color.FromHex(reader.GetString()!);

        public override void Write(Utf8JsonWriter writer, Color value, JsonSerializerOptions options) =>
            writer.WriteStringValue($"#{Part(value.R)}{Part(value.G)}{Part(value.B)}{Part(value.A)}");

        /// <summary>
        /// Without the clamp a part of 1.2 would give 306, which is three hex digits, and shift the
        /// rest of the colour. Within range 0.5 gives 80, so (1, 0.5, 0, 1) is written as
        /// #ff8000ff.
        /// </summary>
        private static string Part(float part) => ((int)MathF.Round(Math.Clamp(part, 0, 1) * 255)).ToString("x2");
    }

    private sealed class UtcTime : JsonConverter<DateTime>
    {
        /// <summary>
        /// A time without a zone counts as UTC and one with an offset is converted: 12:00+02:00 is
        /// read as 10:00 UTC. Null or unreadable text throws.
        /// </summary>
        public override DateTime Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            DateTime.TryParse(reader.GetString(), System.Globalization.CultureInfo.InvariantCulture,
                System.Globalization.DateTimeStyles.AdjustToUniversal | System.Globalization.DateTimeStyles.AssumeUniversal, out var time)
                ? time
                : throw new JsonException();

        /// <summary>
        /// Fractions of a second are cut off. Only UTC times get the Z; others are written as they
        /// stand, without conversion.
        /// </summary>
        public override void Write(Utf8JsonWriter writer, DateTime value, JsonSerializerOptions options) =>
            writer.WriteStringValue(value.ToString("yyyy-MM-dd'T'HH:mm:ss", System.Globalization.CultureInfo.InvariantCulture)
                + (value.Kind == DateTimeKind.Utc ? "Z" : ""));
    }
}
