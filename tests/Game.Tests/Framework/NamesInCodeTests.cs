using System.Text.RegularExpressions;
using System.Xml.Linq;
using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>A misspelt sound is silence and a misspelt text shows its id: neither is noticed by the compiler.</summary>
public partial class NamesInCodeTests
{
    private static readonly string s_source = Path.Combine(ContentFiles.Default.Root, "..", "src", "Game");

    [Fact]
    public void Every_text_id_has_an_english_and_a_german_text()
    {
        var table = XDocument.Parse(ContentFiles.Default.ReadText("localization/localization_data.xml")!).Root!.Elements("text")
            .ToDictionary(entry => entry.Element("text_id")!.Value);
        Assert.All(table.Values, entry =>
        {
            Assert.NotEqual("", entry.Element("en-EN")?.Value ?? "");
            Assert.NotEqual("", entry.Element("de-DE")?.Value ?? "");
        });
        Assert.DoesNotContain(Find(TextIds()), id => !table.ContainsKey(id));
    }

    [Fact]
    public void Every_sound_that_is_posted_has_a_recipe()
    {
        var bank = new SoundBank(ContentFiles.Default);
        var found = Find(SoundNames());
        Assert.Contains("ui_select", found);
        Assert.DoesNotContain(found, name => bank.FindRecipe(name) == null);
    }

    private static SortedSet<string> Find(Regex pattern)
    {
        var found = new SortedSet<string>();
        foreach (string file in Directory.EnumerateFiles(s_source, "*.cs", SearchOption.AllDirectories))
        {
            foreach (Match match in pattern.Matches(File.ReadAllText(file)))
                found.Add(match.Groups[1].Value);
        }

        return found;
    }

    [GeneratedRegex("\"(TID_[A-Z0-9_]+)\"")]
    private static partial Regex TextIds();

    [GeneratedRegex("(?:(?:PostEvent|PlayMusic|PlayAmbience|StopEvent|SetPitch)\\(|(?:[aA]udioEvent|[sS]oundOn)\\w* = )\"([a-z0-9_]+)\"")]
    private static partial Regex SoundNames();
}
