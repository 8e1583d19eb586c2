/*
 * Turns the JSON files of a rig into a FigureData. Read goes in a fixed order, because each stage
 * looks up names from the one before: bones, then slots, then animations, then skins. The entries
 * of all files are joined by name first, so an animation or skin can build on one from another
 * file. Names that can't be resolved end in a FormatException, which FigureLibrary logs. The
 * nested classes mirror the JSON; their nullable values tell "not written" from zero, which is
 * what lets one entry build on another.
 */
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Plumora.Engine;

/// <summary>Reads a rig with its animations and skins: those of its own file and of every file in the folder beside it.</summary>
internal static class FigureReader
{
    /// <summary>
    /// Null means that the rig's own file is missing; a broken file or an unknown name throws
    /// instead.
    /// </summary>
    public static FigureData? Read(ContentFiles content, string name)
    {
        string rig = $"figures/{name}.json";
        if (content.ReadText(rig) is not { } text)
            return null;
        var file = Parse<RigFile>(text, rig);
        // Only the model's own file is read here, not the folder beside it, and a model's own Like
        // is not followed.
        if (file.Like != null)
            TakeOver(file, Parse<RigFile>(content.ReadText($"figures/{file.Like}.json") ?? throw new FormatException($"{rig} is like {file.Like}, which is missing"), rig));
        // A first rig without slots, so that FindBone can serve the slots below; the second one
        // takes over its bone array.
        var data = new FigureData(name, ReadBones(file.Bones), []);
        data = new FigureData(name, data.BoneArray, Array.ConvertAll(file.Slots, slot => new FigureSlot(
            slot.Name,
            Index(data.FindBone(slot.Bone ?? slot.Name), slot.Bone ?? slot.Name),
            slot.Color == null ? Color.White : Color.FromHex(slot.Color),
            slot.Blend)));

        // The rig's own file goes first, so its entries come before those of the folder. The list
        // is made once, so both joins below use the same parsed files.
        var files = content.List($"figures/{name}", ".json").Select(path => (path, Parse<PartFile>(content.ReadText(path)!, path)))
            .Prepend((rig, file)).ToList();
        // All entries are passed along with each one, since a Like may point to an animation that
        // has not been read yet.
        var animations = Join(files, $"{name}'s animation", static part => part.Animations);
        foreach (var (animationName, animation) in animations)
            data.Add(ReadAnimation(data, animations, animationName, animation));
        // Skins come after the animations because ReadSkin looks up what a skin always plays in
        // data.
        var skins = Join(files, $"{name}'s skin", static part => part.Skins);
        foreach (string skinName in skins.Keys)
            data.Add(ReadSkin(data, skins, skinName));
        return data;
    }

    /// <summary>Another build that moves like the model.</summary>
    private static void TakeOver(RigFile file, RigFile model)
    {
        file.Bones = model.Bones;
        file.Slots = model.Slots;
        // TryAdd keeps the file's own animation where both have the name. Bones and slots are
        // replaced outright, so any written beside Like are dropped.
        foreach (var (name, animation) in model.Animations)
            file.Animations.TryAdd(name, animation);
    }

    private static Dictionary<string, T> Join<T>(
        List<(string Path, PartFile File)> files, string what, Func<PartFile, Dictionary<string, T>> choose)
    {
        var names = new ContentNames($"FigureReader :: {what} stands twice: ");
        var all = new Dictionary<string, T>();
        foreach (var (path, file) in files)
        {
            foreach (var (name, entry) in choose(file))
            {
                // When the name is turned down, the entry read earlier stays and this one is left
                // out.
                if (names.Add(name, path))
                    all.Add(name, entry);
            }
        }

        return all;
    }

    private static T Parse<T>(string text, string path)
    {
        try
        {
            // A text that is just the JSON word null gives no object, and is reported as empty.
            return JsonSerializer.Deserialize<T>(text, ContentFiles.Authored) ?? throw new FormatException($"{path} is empty");
        }
        catch (JsonException fault)
        {
            // Wrapped so that the message says which file is broken.
            throw new FormatException($"{path}: {fault.Message}", fault);
        }
    }

    /// <summary>
    /// Turns the -1 of a failed search into an error at load time, before it can reach an array
    /// index.
    /// </summary>
    private static int Index(int found, string name) => found >= 0 ? found : throw new FormatException($"\"{name}\" is not in the rig");

    private static FigureBone[] ReadBones(BoneEntry[] entries)
    {
        var bones = new FigureBone[entries.Length];
        for (int i = 0; i < entries.Length; i++)
        {
            var entry = entries[i];
            // Searches only the i entries above this one, so a parent's index is always lower than
            // its child's. Figure relies on that when it computes all places in one pass. A parent
            // written further down, or a bone naming itself, throws; a bone without a parent gets
            // -1.
            int parent = entry.Parent == null ? -1 : Array.FindIndex(entries, 0, i, above => above.Name == entry.Parent);
            if (entry.Parent != null)
                Index(parent, entry.Parent);
            bones[i] = new FigureBone(entry.Name, parent, entry.Pose(BonePose.Rest));
        }

        return bones;
    }

    /// <summary>
    /// Reads the model first, through a call to itself, then lays this entry's keys over it. The
    /// dictionaries hold one set of keys per bone and slot, so whatever is written later replaces
    /// the model's.
    /// </summary>
    private static FigureAnimation ReadAnimation(
        FigureData data, Dictionary<string, AnimationEntry> animations, string name, AnimationEntry entry)
    {
        var bones = new Dictionary<int, BoneKeys>();
        var slots = new Dictionary<int, SlotKeys>();
        float length = 0;
        List<FigureEvent> events = [];
        if (entry.Like != null)
        {
            // Also refuses an animation that is like itself, and two that are like each other,
            // since reading those would never end.
            if (!animations.TryGetValue(entry.Like, out var model) || model.Like == name)
                throw new FormatException($"{name} is like {entry.Like}, which is missing");
            var like = ReadAnimation(data, animations, entry.Like, model);
            length = like.Length;
            events.AddRange(like.Events);
            foreach (var keys in like.Bones)
                bones[keys.Bone] = keys;
            foreach (var keys in like.Slots)
                slots[keys.Slot] = keys;
        }

        foreach (var (boneName, keys) in entry.Bones)
        {
            int bone = Index(data.FindBone(boneName), boneName);
            bones.TryGetValue(bone, out var before);
            // Merged track by track: an entry that writes only Turn keeps the model's Move and
            // Scale for that bone.
            bones[bone] = new BoneKeys(
                bone, Track(keys.Turn) ?? before?.Turn, Track(keys.Move) ?? before?.Move, Track(keys.Scale) ?? before?.Scale);
        }

        foreach (var (slotName, keys) in entry.Slots)
        {
            int slot = Index(data.FindSlot(slotName), slotName);
            // Replaced as a whole, unlike bones: an entry that writes only Color drops the model's
            // part keys for this slot.
            slots[slot] = new SlotKeys(slot, keys.Part == null ? null : NameTrack.Parse(keys.Part), Track(keys.Color));
        }

        // Events are added to the model's; none of those are removed.
        foreach (var (eventName, times) in entry.Events)
            events.AddRange(ReadTimes(times).Select(time => new FigureEvent(time, eventName)));
        // Figure raises events in the order of this list, so they must be sorted by time, also
        // across names and the model's.
        events.Sort(static (left, right) => left.Time.CompareTo(right.Time));
        if (entry.Length is { } own)
            length = own;
        // Figure takes times as a remainder by the length, which needs one above zero. It comes
        // from the entry itself or else from its model.
        return length > 0
            ? new FigureAnimation(name, length, [.. bones.Values], [.. slots.Values], [.. events])
            : throw new FormatException($"{name} needs a length");
    }

    /// <summary>One number, or a list of them: a walk has two steps.</summary>
    private static IEnumerable<float> ReadTimes(JsonElement times) => times.ValueKind == JsonValueKind.Array
        ? times.EnumerateArray().Select(static time => time.GetSingle()) : [times.GetSingle()];

    /// <summary>
    /// Null is passed on, so that the caller can fall back to the model's track.
    /// </summary>
    private static KeyTrack? Track(string? text) => text == null ? null : KeyTrack.Parse(text);

    /// <summary>
    /// Lays the skins named in Over on one another in their order, then adds this skin's own
    /// entries, which therefore win.
    /// </summary>
    private static FigureSkin ReadSkin(FigureData data, Dictionary<string, SkinEntry> skins, string name)
    {
        var skin = new FigureSkin(name);
        var entry = skins[name];
        foreach (string dyedName in entry.Over)
        {
            var (baseName, dyes) = SplitDyes(dyedName);
            if (!skins.ContainsKey(baseName) || baseName == name)
                throw new FormatException($"Skin {name} lies over {baseName}, which is missing");
            // Read afresh for each use, so dyeing its parts does not touch the skin of that name
            // in data. Its parts have not sought a sprite yet either, which matters because "with"
            // copies that state too.
            var below = ReadSkin(data, skins, baseName);
            foreach (var (place, part) in below.Parts.ToArray())
            {
                // A part that already has dyes keeps them, and an empty one stays empty, so it
                // goes on hiding its slot.
                if (part.Art.Length > 0 && !part.Art.Contains(PictureDyes.Mark))
                    below.Parts[place] = part with { Art = part.Art + dyes };
            }

            skin.PutOn(below);
        }

        foreach (string always in entry.Always)
            skin.Always.Add(data.FindAnimation(always) ?? throw new FormatException($"Skin {name} always plays {always}, which is missing"));

        foreach (var (boneName, pose) in entry.Bones)
        {
            int bone = Index(data.FindBone(boneName), boneName);
            // Values not written come from the skins below, or else from the rig: an entry with
            // only X = 5 keeps the former Y, angle and scale.
            skin.Bones[bone] = pose.Pose(skin.Bones.TryGetValue(bone, out var before) ? before : data.BoneArray[bone].Pose);
        }

        foreach (var (place, part) in entry.Parts)
        {
            // "head/blink" is the part blink in the slot head. A plain "head" is the nameless
            // part, which Figure shows when the name it looks for is not there.
            int slash = place.IndexOf('/');
            string slotName = slash < 0 ? place : place[..slash];
            int slot = Index(data.FindSlot(slotName), slotName);
            string partName = slash < 0 ? "" : place[(slash + 1)..];
            if (part.Art.Length == 0)
            {
                // Kept as an empty part, so that a hat also hides the crest when worn over another skin.
                skin.Parts[(slot, partName)] = new FigurePart("", BonePose.Rest);
            }
            else
            {
                // Dyes are split off before the folder is worked out and put back at the end:
                // "hat" becomes "figures/hat", and "/ships/hull" becomes "ships/hull".
                var (art, dyes) = SplitDyes(part.Art);
                skin.Parts[(slot, partName)] = new FigurePart((art[0] == '/' ? art[1..] : "figures/" + art) + dyes, part.Pose(BonePose.Rest));
            }
        }

        return skin;
    }

    /// <summary>"straw_hat F2D38A E86A5A" is the straw hat in these colours.</summary>
    private static (string Name, string Dyes) SplitDyes(string text)
    {
        int space = text.IndexOf(' ');
        // "straw_hat F2D38A E86A5A" splits at the first space into straw_hat and the mark followed
        // by "F2D38A,E86A5A".
        return space < 0 ? (text, "") : (text[..space], PictureDyes.Mark + text[(space + 1)..].Replace(' ', ','));
    }

    private class PlaceEntry
    {
        public float? X { get; set; }
        public float? Y { get; set; }
        public float? Angle { get; set; }

        /// <summary>One number, or one for each direction.</summary>
        public float[]? Scale { get; set; }

        /// <summary>
        /// Each value not written is taken from the given pose. A scale of [2] gives 2 both ways,
        /// as first and last are the same entry; [2, 3] gives 2 across and 3 up.
        /// </summary>
        public BonePose Pose(in BonePose otherwise) => new(
            new Vector2(X ?? otherwise.Position.X, Y ?? otherwise.Position.Y),
            Angle ?? otherwise.Angle,
            Scale == null ? otherwise.Scale : new Vector2(Scale[0], Scale[^1]));
    }

    private sealed class BoneEntry : PlaceEntry
    {
        public string Name { get; set; } = "";
        /// <summary>
        /// Null for a root; otherwise the name of a bone further up in the list.
        /// </summary>
        public string? Parent { get; set; }
    }

    private sealed class SlotEntry
    {
        public string Name { get; set; } = "";
        public string? Bone { get; set; }
        public string? Color { get; set; }

        /// <summary>
        /// Lets the file give the blend mode by its name.
        /// </summary>
        [JsonConverter(typeof(JsonStringEnumConverter<BlendMode>))]
        public BlendMode Blend { get; set; }
    }

    private sealed class PartEntry : PlaceEntry
    {
        /// <summary>Below art/figures, or below art with a slash before it; empty shows nothing there.</summary>
        public string Art { get; set; } = "";
    }

    private sealed class SkinEntry
    {
        /// <summary>
        /// Names of other skins, each with dyes after it if wanted; the later lies over the
        /// earlier.
        /// </summary>
        public string[] Over { get; set; } = [];

        /// <summary>Animations that go on all the time, beside whatever the figure does.</summary>
        public string[] Always { get; set; } = [];

        public Dictionary<string, PlaceEntry> Bones { get; set; } = [];
        public Dictionary<string, PartEntry> Parts { get; set; } = [];
    }

    private sealed class BoneKeysEntry
    {
        /// <summary>
        /// Key texts for KeyTrack; null leaves the model's track in force.
        /// </summary>
        public string? Turn { get; set; }
        public string? Move { get; set; }
        public string? Scale { get; set; }
    }

    private sealed class SlotKeysEntry
    {
        public string? Part { get; set; }
        public string? Color { get; set; }
    }

    private sealed class AnimationEntry
    {
        /// <summary>Starts from this other animation; what is written here replaces its keys.</summary>
        public string? Like { get; set; }

        /// <summary>
        /// Null takes the model's length; without a model it has to be written.
        /// </summary>
        public float? Length { get; set; }
        public Dictionary<string, BoneKeysEntry> Bones { get; set; } = [];
        public Dictionary<string, SlotKeysEntry> Slots { get; set; } = [];
        /// <summary>
        /// Left as raw JSON because a value may be one number or a list, which ReadTimes tells
        /// apart.
        /// </summary>
        public Dictionary<string, JsonElement> Events { get; set; } = [];
    }

    /// <summary>
    /// Base of RigFile, so that the rig's own file and those in the folder can be joined in one
    /// list.
    /// </summary>
    private class PartFile
    {
        public Dictionary<string, AnimationEntry> Animations { get; set; } = [];
        public Dictionary<string, SkinEntry> Skins { get; set; } = [];
    }

    private sealed class RigFile : PartFile
    {
        /// <summary>Takes bones, slots and animations of this other rig, but none of its skins.</summary>
        public string? Like { get; set; }

        /// <summary>
        /// The order counts: parents first, and slots from back to front.
        /// </summary>
        public BoneEntry[] Bones { get; set; } = [];
        public SlotEntry[] Slots { get; set; } = [];
    }
}
