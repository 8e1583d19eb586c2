using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Shows a text of the table on the label beside it, and again in each new language.</summary>
public sealed class TextLocale : Component
{
    /// <summary>The text id; when empty, the label's own text is the id.</summary>
    public string m_localizationId = "";

    /// <summary>Fills spans such as %PLAYER%.</summary>
    public bool m_applyTokens;

    /// <summary>Another id (or a literal text), shown at once.</summary>
    public void SetOriginalText(string id) { }

    public void RefreshTranslation() { }

    public static string ApplyTokens(string text) => text;
}
