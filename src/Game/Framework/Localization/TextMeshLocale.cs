using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>The same for a text that stands in the world; a language may need it smaller or closer set.</summary>
public sealed class TextMeshLocale : Component
{
    private Label? m_textMesh;
    private string m_id = "";
    private float m_characterSize;
    private float m_lineSpacing;

    public void RefreshTranslation()
    {
        if (m_textMesh == null)
            return;
        var found = Localizer.Instance?.Resolve(m_id) ?? new Localizer.LocaleParameters { translation = m_id };
        m_textMesh.Text = found.translation;
        m_textMesh.FontSize = m_characterSize * found.characterSizeFactor;
        m_textMesh.LineSpacing = m_lineSpacing * found.lineSpacingFactor;
    }

    protected override void OnCreate()
    {
        m_textMesh = Get<Label>();
        m_id = m_textMesh?.Text ?? "";
        m_characterSize = m_textMesh?.FontSize ?? 0;
        m_lineSpacing = m_textMesh?.LineSpacing ?? 1;
        EventManager.ConnectFor<LocalizationReloaded>(this, _ => RefreshTranslation());
    }

    protected override void OnFirstRun() => RefreshTranslation();
}
