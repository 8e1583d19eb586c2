using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Shows a text of the table on the label beside it, and again in each new language.</summary>
public sealed class TextLocale : Component
{
    /// <summary>The text id; when empty, the label's own text is the id.</summary>
    public string m_localizationId = "";

    /// <summary>Fills spans such as %PLAYER%.</summary>
    public bool m_applyTokens;

    private Label? m_label;
    private string m_originalTextContents = "";
    private object?[] m_values = [];
    private Func<string>? m_write;
    private Localizer.LocaleParameters? m_localeParameters;
    private bool m_isInit;

    /// <summary>Another id (or a literal text), shown at once.</summary>
    public void SetOriginalText(string id) => SetOriginalText(id, []);

    /// <summary>The same with the values for {0}, {1} and so on.</summary>
    public void SetOriginalText(string id, object?[] values)
    {
        Init();
        m_originalTextContents = id;
        m_values = values;
        m_write = null;
        RefreshTranslation();
    }

    /// <summary>For a text that takes more than an id and values: written anew in each language.</summary>
    public void SetWriter(Func<string> write)
    {
        Init();
        m_write = write;
        RefreshTranslation();
    }

    public void RefreshTranslation()
    {
        Init();
        m_localeParameters = m_write != null || m_originalTextContents.Length == 0 ? null : Localizer.Instance?.Resolve(m_originalTextContents);
        string text = m_write?.Invoke() ?? m_localeParameters?.translation ?? m_originalTextContents;
        if (m_values.Length > 0 && m_write == null)
            text = StringUtils.Format(text, m_values);
        if (m_label != null)
            m_label.Text = m_applyTokens ? ApplyTokens(text) : text;
    }

    /// <summary>Fills in each %NAME%; a percent sign that a space follows before the next one is only a percent sign.</summary>
    public static string ApplyTokens(string text)
    {
        var spans = new List<string>();
        int open = -1;
        for (int i = 0; i < text.Length; i++)
        {
            char at = text[i];
            if (at == '%' && open < 0)
            {
                open = i;
            }
            else if (at == '%')
            {
                if (i - open > 1)
                    spans.Add(text[open..(i + 1)]);
                open = -1;
            }
            else if (at is ' ' or '\t' or '\n' or '\r')
            {
                open = -1;
            }
        }

        const string Missing = "TOKEN_NOT_FOUND";
        foreach (string span in spans)
            text = text.Replace(span, Localizer.Instance?.GetToken(span[1..^1], Missing) ?? Missing);
        return text;
    }

    protected override void OnCreate() => Init();

    protected override void OnFirstRun() => RefreshTranslation();

    private void Init()
    {
        if (m_isInit)
            return;
        m_isInit = true;
        m_label = Get<Label>();
        m_originalTextContents = m_localizationId.Length > 0 ? m_localizationId : m_label?.Text ?? "";
        EventManager.ConnectFor<LocalizationReloaded>(this, _ => RefreshTranslation());
    }
}
