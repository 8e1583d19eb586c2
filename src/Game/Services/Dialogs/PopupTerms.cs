using System.Numerics;
using Lumet;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>The terms of service, once for each player of this device.</summary>
public sealed class PopupTerms : ServicePopup<TermsAnswer>
{
    /// <summary>It is the first thing that a new player reads, and the title's logo stays free above it.</summary>
    private static readonly Vector2 s_belowLogo = new(0, -250);

    private PageAddress m_address = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupTerms>(popup =>
    {
        var made = popup.DressQuestion("TID_TERMS_TITLE", "services/terms", "TID_TERMS_TEXT");
        made.AddPerchedBird("glint", 384, "CHEER_1");
        popup.m_address = PageAddress.AddTo(made);
        popup.m_address.Object.SetActive(false);
        made.AddAnswers("TID_TERMS_READ", () => popup.Answer(TermsAnswer.Read), "TID_TERMS_ACCEPT", () => popup.Answer(TermsAnswer.Accept), "blue");
    });

    public override Vector2 OriginalPosition => s_belowLogo;

    /// <param name="page">To be copied into a browser, where none has opened it.</param>
    public void Open(string? page, Action<TermsAnswer> answered)
    {
        m_address.Object.SetActive(page != null);
        m_address.Show(page ?? "");
        Open(answered);
    }
}
