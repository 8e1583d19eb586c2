using Lumet;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>The terms of service, once for each player of this device.</summary>
public sealed class PopupTerms : ServicePopup<TermsAnswer>
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupTerms>(popup =>
    {
        var made = popup.DressQuestion("TID_TERMS_TITLE", "services/terms", "TID_TERMS_TEXT");
        made.AddPerchedBird("glint", 384, "CHEER_1");
        made.AddAnswers("TID_TERMS_READ", () => popup.Answer(TermsAnswer.Read), "TID_TERMS_ACCEPT", () => popup.Answer(TermsAnswer.Accept), "blue");
    });
}
