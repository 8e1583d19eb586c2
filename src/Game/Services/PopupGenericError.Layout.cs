using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Services;

public sealed partial class PopupGenericError
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupGenericError>(popup =>
    {
        var made = popup.Object.DressPopup(900);
        popup.ComesFromBelow();
        made.AddPerchedBird("vexel", 372, "SCARED");
        popup.m_icon = made.AddPicture("Icon").Sized(190, 190);
        popup.m_icon.PreserveAspect = true;
        popup.m_message = made.AddText("Message", "MESSAGE", 50, Kit.Brown).Sized(740, 60).GrowingDown();
        popup.m_message.Get<TextLocale>()!.m_applyTokens = true;
        var button = made.AddTextButton("Button", DefaultButton, popup.OnBackButtonPress);
        popup.m_buttonText = button.Content!.Object.GetBelow<Label>(includeHidden: true)!;
        popup.m_customerId = made.AddLabel("Customer", "", 30, Kit.SoftBrown).Sized(740, 40).GrowingDown();
        popup.m_title = made.AddTitle("TID_TITLE_NETWORK_ERROR");
    });
}
