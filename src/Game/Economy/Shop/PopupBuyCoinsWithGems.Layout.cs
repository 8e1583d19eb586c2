using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Economy;

public sealed partial class PopupBuyCoinsWithGems
{
    private Label m_coinAmountLabel = null!;
    private Label m_gemAmountLabel = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupBuyCoinsWithGems>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(860, spacing: 34);
        made.AddPerchedBird("glint", -340);
        var stage = made.AddBox("Coins").Sized(600, 330);
        stage.AddPicture("Rays", "ui/rays", Color.FromHex("FFDF8E")).Sized(540, 540).Object.Add(new Spin { DegreesPerSecond = -14 });
        foreach (var (x, y, size) in ((float, float, float)[])[(-104, -4, 170), (108, -10, 160), (0, 46, 220)])
            stage.AddPicture("Coin", "icons/coin").At(x, y).Sized(size, size);
        popup.m_coinAmountLabel = stage.AddLabel("Amount", "", 92).At(0, -108).Sized(560, 110).Outlined(Kit.Brown, 8);

        var answers = made.AddRow("Answers", 36).Sized(760, 148).Object;
        answers.AddTextButton("No", "TID_BUTTON_NO", popup.OnReject, "orange", 300);
        var accept = answers.AddTextButton("Yes", "", popup.OnAccept, "green", 420).Breathing();
        accept.Content!.Object.AddPicture("Gem", "icons/gem").Anchor(0, 0.5f).At(104, 8).Sized(104, 104);
        popup.m_gemAmountLabel = accept.Content.Object.FindDeep("Text")!.Get<Label>()!.Fill(160, 36, 40, 18);
        made.AddTitle("TID_ITEM_BIRD_COINS");
    });
}
