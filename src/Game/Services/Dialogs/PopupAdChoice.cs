using Plumora.Game.Framework;

namespace Plumora.Game.Services;

/// <summary>Whether advertisers may learn from how somebody plays. Both answers weigh the same.</summary>
public sealed class PopupAdChoice : ServicePopup<bool>
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupAdChoice>(popup =>
    {
        var made = popup.DressQuestion("TID_AD_CHOICE_TITLE", "services/shield", "TID_AD_CHOICE_TEXT");
        made.AddPerchedBird("thudra", -384);
        made.AddAnswers("TID_BUTTON_NO", () => popup.Answer(false), "TID_BUTTON_YES", () => popup.Answer(true));
    });
}
