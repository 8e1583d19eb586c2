using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>Tells that the player's data will be gone soon, and stops it.</summary>
public sealed class PopupErasure : ServicePopup<bool>
{
    private TextLocale m_text = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupErasure>(popup =>
    {
        var made = popup.DressQuestion("TID_ERASURE_TITLE", "backgrounds/sandcastle", "TID_ERASURE_TEXT");
        made.AddPerchedBird("vexel", -384, "SCARED");
        popup.m_text = made.FindDeep("Text")!.Get<TextLocale>()!;
        popup.m_text.m_applyTokens = true;
        made.AddTextButton("Keep", "TID_ERASURE_CANCEL", () => popup.Answer(true), width: 600).Breathing();
    });

    public void Open(DateTime scheduled, Action cancelled)
    {
        Localizer.Instance?.SetToken("ERASURE_TIME", LanguageForms.WriteMoment(scheduled));
        m_text.RefreshTranslation();
        Open(_ => cancelled());
    }

    /// <summary>Once everything is erased there is nothing left to keep.</summary>
    public override void OnBackButtonPress()
    {
        if (Hatch.Services is { IsBeginningAnew: true })
            Close();
    }

    public override void DebugOpen() => Open(new DateTime(2026, 12, 24, 18, 0, 0), static () => { });
}
