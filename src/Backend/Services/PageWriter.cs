using System.Net;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Plumora.Engine;

namespace Plumora.Backend.Services;

/// <summary>Writes the web pages in the language of whoever reads them.</summary>
internal sealed partial class PageWriter
{
    private const string English = "en-EN";

    private readonly ContentFiles m_content;
    private readonly Lazy<Dictionary<string, XElement>> m_texts;

    public PageWriter(ContentFiles content)
    {
        m_content = content;
        m_texts = new(() => XDocument.Parse(content.ReadText("localization/pages.xml")!).Root!.Elements("text").ToDictionary(static text => text.Element("text_id")!.Value));
    }

    /// <summary>The game's own name of a language that a browser or a device calls "de", "pt-PT" or "id".</summary>
    public string FindLocale(string asked)
    {
        string language = asked.Split('-')[0];
        string[] known = [.. m_texts.Value.Values.First().Elements().Skip(1).Select(static translation => translation.Name.LocalName)];
        return Array.Find(known, locale => locale.Equals(asked, StringComparison.OrdinalIgnoreCase))
            ?? Array.Find(known, locale => locale.StartsWith(language + "-", StringComparison.OrdinalIgnoreCase))
            ?? Array.Find(known, locale => locale.EndsWith("-" + language, StringComparison.OrdinalIgnoreCase))
            ?? English;
    }

    /// <summary>The values stand in the page, and in its texts, as %NAME%.</summary>
    public string Write(string name, string locale, params ReadOnlySpan<(string Name, string Value)> values)
    {
        string page = Read("page").Replace("%CONTENT%", Read(name), StringComparison.Ordinal);
        page = TextId().Replace(page, id => WebUtility.HtmlEncode(Find(id.Value, locale)));
        foreach (var (place, value) in (ReadOnlySpan<(string, string)>)[("LOCALE", locale), ("LANGUAGE", NameOutside(locale)), .. values])
            page = page.Replace("%" + place + "%", WebUtility.HtmlEncode(value), StringComparison.Ordinal);
        return page;
    }

    private static string NameOutside(string locale) => locale switch
    {
        "zh-CN" or "zh-TW" => locale,
        "in-ID" => "id",
        _ => locale.Split('-')[0],
    };

    private string Read(string name) => m_content.ReadText($"pages/{name}.html") ?? "";

    private string Find(string id, string locale) => (m_texts.Value[id].Element(locale) ?? m_texts.Value[id].Element(English)!).Value;

    [GeneratedRegex("TID_[A-Z_]+")]
    private static partial Regex TextId();
}
