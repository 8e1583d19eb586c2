using System.Numerics;
using Lumet;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>The terms of service, once for each player of this device.</summary>
public sealed class PopupTerms : ServicePopup<TermsAnswer>
{
    /// <summary>It is the first thing that a new player reads, and the title's logo stays free above it.</summary>
    private static readonly Vector2 s_belowLogo = new(0, -250);

    private SceneObject m_page = null!;
    private Label m_address = null!;
    private SceneObject m_copied = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupTerms>(popup =>
    {
        var made = popup.DressQuestion("TID_TERMS_TITLE", "services/terms", "TID_TERMS_TEXT");
        made.AddPerchedBird("glint", 384, "CHEER_1");
        popup.m_page = made.AddColumn("Page", 8).Sized(790, 150).Object.Hidden();
        popup.m_page.AddText("Text", "TID_TERMS_ADDRESS", 34, Kit.SoftBrown).Sized(790, 48).BestFit = true;
        var address = popup.m_page.AddButton("Address", "ui/panel_inner", popup.CopyAddress).Sized(790, 90);
        popup.m_address = address.Content!.Object.AddLabel("Text", "", 36, Kit.Brown).Fill(30, 14, 90, 14);
        popup.m_address.BestFit = true;
        popup.m_copied = address.Content.Object.AddPicture("Copied", "ui/check").Anchor(1, 0.5f).At(-50, 0).Sized(56, 56).Object;
        made.AddAnswers("TID_TERMS_READ", () => popup.Answer(TermsAnswer.Read), "TID_TERMS_ACCEPT", () => popup.Answer(TermsAnswer.Accept), "blue");
    });

    public override Vector2 OriginalPosition => s_belowLogo;

    /// <param name="page">To be copied into a browser, where none has opened it.</param>
    public void Open(string? page, Action<TermsAnswer> answered)
    {
        m_page.SetActive(page != null);
        m_address.Text = page ?? "";
        m_copied.SetActive(false);
        Open(answered);
    }

    public void CopyAddress()
    {
        Sounds.ButtonPress();
        Clipboard.Text = m_address.Text;
        m_copied.SetActive(true);
    }
}
