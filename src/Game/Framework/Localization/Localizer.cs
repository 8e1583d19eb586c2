using System.Xml.Linq;

namespace Plumora.Game.Framework;

/// <summary>The texts of the game in one language.</summary>
public sealed class Localizer : SceneSingleton<Localizer, SingletonPolicyDontDestroy>
{
    public string CurrentLocale { get; private set; } = "";

    public IReadOnlyList<string> Locales => [];

    /// <summary>The text of an id in the current language; the id itself when there is none.</summary>
    public static string Localize(string id) => Instance?.Resolve(id).translation ?? id;

    public LocaleParameters Resolve(string id) => new() { translation = id };

    public void SetToken(string name, string text) { }

    public string GetToken(string name, string fallback) => fallback;

    public void AddExternalFile(string name, XDocument document) { }

    public void RefreshLocalization() { }

    public void NextLocale() { }

    public List<string> AllTIDs() => [];

    public void StartMonitoringTIDs() { }

    public void PrintMonitorInfo() { }

    public sealed class LocaleParameters
    {
        public string translation = "";
        public float characterSizeFactor = 1;
        public float lineSpacingFactor = 1;
    }
}
