using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>A misspelt sound is silence and a misspelt text shows its id: neither is noticed by the compiler.</summary>
public partial class NamesInCodeTests
{
    private static readonly Dictionary<string, XElement> s_texts =
        ContentFiles.Default.List("localization", ".xml").SelectMany(file => XDocument.Parse(ContentFiles.Default.ReadText(file)!).Root!.Elements("text"))
            .DistinctBy(entry => entry.Element("text_id")!.Value).ToDictionary(entry => entry.Element("text_id")!.Value);

    /// <summary>All texts that the compiled game holds, whatever it does with them.</summary>
    private static readonly HashSet<string> s_literals = ReadLiterals();

    private static readonly string s_authored = string.Concat(
        ContentFiles.Default.List("", ".json").Where(path => !path.StartsWith("sounds", StringComparison.Ordinal)).Select(ContentFiles.Default.ReadText));

    [Fact]
    public void Every_text_id_has_an_english_and_a_german_text()
    {
        // One that ends with a line is only the beginning of many.
        var ids = s_literals.Where(text => TextId().IsMatch(text) && !text.EndsWith('_')).Concat(TextId().Matches(s_authored).Select(match => match.Value)).ToHashSet();
        Assert.Contains("TID_BUTTON_OK", ids);
        Assert.DoesNotContain(ids, id => !s_texts.ContainsKey(id));
        Assert.DoesNotContain(s_texts, text => IsEmpty(text.Value, "en-EN") || IsEmpty(text.Value, "de-DE"));
    }

    [Fact]
    public void Every_translation_keeps_the_places_that_the_game_fills_in()
    {
        foreach (var (id, entry) in s_texts)
        {
            var places = PlacesOf(entry.Element("en-EN")!);
            foreach (var translation in entry.Elements().Where(element => element.Name != "text_id"))
                Assert.True(places.SequenceEqual(PlacesOf(translation)), $"{id} in {translation.Name}: {translation.Value}");
        }
    }

    [Fact]
    public void Every_sound_that_is_named_has_a_recipe()
    {
        var bank = new SoundBank(ContentFiles.Default);
        var families = bank.Events.Select(sound => sound.Name.Split('_')[0]).ToHashSet();
        // Pictures, effects and figures have names of the same kind; those are found in the content. So have some notes for the log.
        var pictures = ContentFiles.Default.List("art", ".svg").Select(Path.GetFileNameWithoutExtension).ToHashSet();
        string[] notes =
        [
            "item_use", "item_gain", "item_type", "ui_action", "ui_element", "hatchling_view", "hatchling_invite", "hatchling_interactions", "hatchling_unlocks",
            "hatchling_auto_invite", "hatchling_collection", "hatchling_dive", "hatchling_dive_icon", "hatchling_dive_reward",
            "glint_generator", "glint_generator_event_button", "glint_generator_streak_start", "glint_generator_streak_progress_last", "treasure_chest",
        ];
        var named = s_literals.Where(text => SoundName().IsMatch(text) && families.Contains(text.Split('_')[0])
            && !notes.Contains(text) && !text.StartsWith("treasure_hunt_", StringComparison.Ordinal) && !pictures.Contains(text) && !s_authored.Contains($"\"{text}\"")).ToList();
        Assert.Contains("ui_select", named);
        named.AddRange(ReadPosted());
        string[] heroes = (string[])["pyrra", "thudra", "vexel", "glint", "hulvar"];
        named.AddRange(s_literals.Where(text => text.StartsWith("_dash_", StringComparison.Ordinal)).SelectMany(_ => heroes, (ending, hero) => hero + ending));
        Assert.Equal([], named.FindAll(name => bank.FindRecipe(name) == null));
    }

    /// <summary>What is handed to the sounds as it stands in the code, whatever it is called.</summary>
    private static HashSet<string> ReadPosted()
    {
        const int Farthest = 12;
        using var file = new PEReader(File.OpenRead(typeof(Localizer).Assembly.Location));
        var reader = file.GetMetadataReader();
        var posting = reader.MethodDefinitions.Where(method => reader.GetString(reader.GetMethodDefinition(method).Name) == nameof(AudioWrapper.PostEvent))
            .Select(static method => MetadataTokens.GetToken(method)).ToHashSet();
        var found = new HashSet<string>();
        foreach (var handle in reader.MethodDefinitions)
        {
            int address = reader.GetMethodDefinition(handle).RelativeVirtualAddress;
            byte[] code = address == 0 ? [] : file.GetMethodBody(address).GetILBytes()!;
            for (int i = 0; i + 10 <= code.Length; i++)
            {
                int text = BitConverter.ToInt32(code, i + 1);
                if (code[i] == (byte)ILOpCode.Ldstr && text >> 24 == 0x70
                    && Enumerable.Range(i + 5, Farthest).Any(call => call + 5 <= code.Length && code[call] is (byte)ILOpCode.Call or (byte)ILOpCode.Callvirt && posting.Contains(BitConverter.ToInt32(code, call + 1))))
                {
                    found.Add(reader.GetUserString(MetadataTokens.UserStringHandle(text & 0xFFFFFF)));
                }
            }
        }

        return found;
    }

    private static HashSet<string> ReadLiterals()
    {
        using var file = new PEReader(File.OpenRead(typeof(Localizer).Assembly.Location));
        var reader = file.GetMetadataReader();
        var found = new HashSet<string>();
        for (var at = MetadataTokens.UserStringHandle(1); !at.IsNil; at = reader.GetNextHandle(at))
            found.Add(reader.GetUserString(at));
        return found;
    }

    private static bool IsEmpty(XElement entry, string language) => string.IsNullOrWhiteSpace(entry.Element(language)?.Value);

    private static IEnumerable<string> PlacesOf(XElement text) => Place().Matches(text.Value).Select(match => match.Value).Order();

    [GeneratedRegex("TID_[A-Z0-9_]+")]
    private static partial Regex TextId();

    [GeneratedRegex("^[a-z0-9]+(_[a-z0-9]+)+$")]
    private static partial Regex SoundName();

    [GeneratedRegex(@"\{\d\}|%[A-Z]+%")]
    private static partial Regex Place();
}
