using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

public sealed partial class PopupOutOfContent
{
    private const float TextWidth = 780;

    private SceneObject m_fallbackView = null!;
    private SceneObject m_comingSoonView = null!;
    private Label m_comingSoonText = null!;
    private Label m_buttonText = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupOutOfContent>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(920, spacing: 30);
        var stage = made.AddBox("Birds").Sized(TextWidth, 330);
        stage.AddPicture("Glow", "ui/glow", Color.FromHex("FFD98A")).Sized(760, 460);
        stage.AddCharacter("bird", "pyrra", "IDLE_1").Scaled(2.5f).At(-275, -50);
        stage.AddCharacter("bird", "thudra", "IDLE").Scaled(2.6f).At(-14, -50);
        stage.AddCharacter("bird", "vexel", "IDLE_2").Scaled(2.5f).At(275, -50).IsFlipped = true;
        made.AddText("Won", "TID_OUT_OF_CONTENT_WON", 54, Kit.Brown).Sized(TextWidth, 60).GrowingDown();

        popup.m_comingSoonView = made.AddColumn("Coming soon", 12).Sized(TextWidth, 170).Object;
        popup.m_comingSoonView.AddText("Text", "TID_OUT_OF_CONTENT_SOON", 46, Kit.SoftBrown).Sized(TextWidth, 60).BestFit = true;
        popup.m_comingSoonText = popup.m_comingSoonView.AddLabel("Days", "", 72, Kit.Cream).Sized(TextWidth, 90).Outlined(Kit.Brown, 9);
        popup.m_fallbackView = made.AddText("No day yet", "TID_OUT_OF_CONTENT_LATER", 46, Kit.SoftBrown).Sized(TextWidth, 60).GrowingDown().Object;

        var button = made.AddTextButton("Event", "TID_BTN_OK", popup.OnEventButtonPressed, width: 520).Breathing();
        popup.m_buttonText = button.Content!.Object.Find("Text")!.Get<Label>()!;
        made.AddTitle("TID_OUT_OF_CONTENT_TITLE", 720);
        made.AddCloseButton(popup.OnCloseButtonPressed);
    });
}
