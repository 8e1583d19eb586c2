using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

public sealed partial class PopupDigMore
{
    private const float ContentWidth = 760;

    public Label HeaderText = null!;
    public Label PriceTextInButton = null!;

    private SceneObject m_stage = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupDigMore>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(900, spacing: 26);
        var field = made.AddBox("Field").Sized(ContentWidth, 430);
        field.AddPicture("Glow", "ui/glow", Color.FromHex("FFD98A")).Sized(820, 560);
        field.AddPicture("Rays", "ui/rays", Color.FromHex("FFE9B0").WithAlpha(0.8f)).Sized(560, 560).At(0, 40).Object.Add(new Spin { DegreesPerSecond = -10 });
        field.AddPicture("Hole", "dig/hole").Sized(330, 246).At(0, -120);
        field.AddPicture("Left", "dig/heap").Sized(230, 172).At(-258, -96);
        field.AddPicture("Right", "dig/heap").Sized(230, 172).At(258, -96).FlipX = true;
        popup.m_stage = field.AddBox("Reward").Sized(0, 0).At(0, 60);
        made.AddText("Text", "TID_DIG_MORE_TEXT", 50, Kit.Brown).Sized(ContentWidth, 60).GrowingDown();

        var buy = made.AddTextButton("Buy", "", popup.OnBuyDig, width: 420).Breathing();
        // It opens by itself, perhaps just as somebody presses the key for the next level, or swipes.
        buy.IsMain = false;
        buy.IgnoresSwipes = true;
        popup.PriceTextInButton = buy.Content!.Object.Find("Text")!.Get<Label>()!.Fill(150, 36, 60, 18);
        buy.Content.Object.AddPicture("Gem", "icons/gem").Anchor(0, 0.5f).Sized(96, 96).At(104, 8).PreserveAspect = true;
        popup.HeaderText = made.AddTitle("TID_DIG_MORE_TITLE", 720);
        made.AddCloseButton(popup.OnCloseButtonPressed);
    });
}
