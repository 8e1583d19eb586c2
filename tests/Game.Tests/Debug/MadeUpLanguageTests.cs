using System.Text.RegularExpressions;
using System.Xml.Linq;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.Debug;

/// <summary>In a language that puts each text in brackets, whatever stands outside of them would be English for everybody.</summary>
public sealed partial class MadeUpLanguageTests
{
    /// <summary>Licences, the sample of a lesson, the address of a page, and made-up friends.</summary>
    private static readonly string[] s_samples = ["PopupCredits", "PopupIslandTutorial", "PopupPageAddress", "PopupSocialAccount"];

    [Fact]
    public void Nothing_shows_a_word_that_nobody_can_translate()
    {
        using var stage = new GameStage();
        stage.Start("--level", "40");
        Localizer.Instance!.AddExternalFile("brackets", PutInBrackets(stage.World.Content));
        var names = ProfileNames.Read(stage.World.Content);
        var faults = new List<string>();
        foreach (var type in PopupTemplate.FindAll().Select(static template => template.PopupType).Where(static type => !s_samples.Contains(type.Name)))
        {
            LaunchOptions.Set(["--popup", type.Name, "--level", "40"]);
            FirstScreen.Open();
            stage.World.StepSeconds(1.5);
            var popup = stage.Popups.GetPopup(type)!;
            faults.AddRange(FindFaults(popup.Object, names).Select(text => $"{type.Name}: {text}"));
            popup.MayClose = () => true;
            popup.Close(null);
            stage.World.StepUntil(() => popup.IsClosed, 60);
        }

        foreach (string scene in PopupFitTests.Scenes)
        {
            LaunchOptions.Set(["--scene", scene, "--level", "3"]);
            FirstScreen.Open();
            stage.World.StepSeconds(3);
            faults.AddRange(stage.World.Scenes.Roots.Where(root => root.Scene == stage.World.Scenes.Active)
                .SelectMany(root => FindFaults(root, names)).Select(text => $"{scene}: {text}"));
        }

        Assert.Equal([], faults);
    }

    private static IEnumerable<string> FindFaults(SceneObject shown, ProfileNames names) =>
        shown.GetAllBelow<Label>().Select(static label => label.Text).Where(text => HasWordOutside(text) && !IsName(text, names));

    private static XDocument PutInBrackets(ContentFiles content)
    {
        var all = new XElement("texts", content.List("localization", ".xml").SelectMany(file => XDocument.Parse(content.ReadText(file)!).Root!.Elements("text")));
        foreach (var text in all.Elements().Select(static entry => entry.Element("en-EN")!))
            text.Value = $"[{text.Value}]";
        return new XDocument(all);
    }

    /// <summary>Players are called the same everywhere.</summary>
    private static bool IsName(string text, ProfileNames names) =>
        names.prefixes.Any(prefix => text.StartsWith(prefix, StringComparison.Ordinal) && names.postfixes.Contains(text[prefix.Length..]));

    /// <summary>A text may hold others.</summary>
    private static bool HasWordOutside(string text)
    {
        string rest = text;
        for (string before = ""; before != rest;)
            (before, rest) = (rest, InBrackets().Replace(rest, ""));
        return Word().IsMatch(rest);
    }

    [GeneratedRegex(@"\[[^\[\]]*\]")]
    private static partial Regex InBrackets();

    [GeneratedRegex(@"\p{L}{2}")]
    private static partial Regex Word();
}
