using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

public sealed partial class PopupLootboxInfo
{
    private Label m_title = null!;
    private Label m_textDescription = null!;
    private SceneObject m_rootBasicChest = null!;
    private SceneObject m_rootPremiumChest = null!;
    private SceneObject m_rootHelpChest = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupLootboxInfo>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(900);
        var stage = made.AddBox("Chest").Sized(640, 330);
        stage.AddPicture("Glow", "ui/glow", Color.FromHex("FFE3A0")).Sized(620, 460);
        popup.m_rootBasicChest = AddChest(stage, "basic");
        popup.m_rootPremiumChest = AddChest(stage, "premium");
        popup.m_rootHelpChest = AddChest(stage, "help");
        var card = made.AddPicture("Rates", "ui/panel_inner").Sized(760, 440).Object;
        popup.m_textDescription = card.AddLabel("Text", "", 50, Kit.Brown).Fill(50, 36, 50, 36);
        popup.m_textDescription.BestFit = true;
        popup.m_textDescription.LineSpacing = 1.35f;
        made.AddTextButton("Ok", "TID_BUTTON_OK", popup.OnBackButtonPress, "green", 380);
        popup.m_title = made.AddTitle("TID_GACHA_BOX_NORMAL");
    });

    private static SceneObject AddChest(SceneObject stage, string skin) =>
        stage.AddCharacter("chest", skin, "NoAnimation").At(0, -10).Scaled(1.15f).Object;
}
