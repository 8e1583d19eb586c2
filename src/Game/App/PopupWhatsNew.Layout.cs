using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.App;

public sealed partial class PopupWhatsNew
{
    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupWhatsNew>(popup =>
    {
        var made = popup.Object.DressPopup(980, spacing: 30);
        popup.ComesFromBelow();
        made.AddPerchedBird("glint", -418, "CHEER_1");
        made.AddPerchedBird("pyrra", 418, "CHEER_2");
        AddNews(made, "icons/treasure_hunt_dice", "TID_WHATS_NEW_EVENTS");
        AddNews(made, "icons/quest_key", "TID_WHATS_NEW_QUESTS");
        AddNews(made, "icons/trophy", "TID_WHATS_NEW_LEAGUES");
        popup.m_closeButton = made.AddTextButton("Close", "TID_BUTTON_CONTINUE", popup.OnBackButtonPress, width: 540);
        made.AddTitle("TID_TITLE_WHATS_NEW", 760);
    });

    private static void AddNews(SceneObject parent, string icon, string textId)
    {
        var line = parent.AddPicture(textId, "ui/panel_inner").Sized(840, 190);
        line.Object.AddPicture("Icon", icon).Anchor(0, 0.5f).At(104, 0).Sized(140, 140).PreserveAspect = true;
        var text = line.Object.AddText("Text", textId, 44, Kit.Brown).Fill(200, 16, 34, 16);
        text.Align = TextAlign.Left;
        text.BestFit = true;
    }
}
