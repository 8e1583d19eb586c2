using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

public sealed partial class PopupOutfitBonusInfo
{
    private SkeletonHatchlingGraphic m_hatchling = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupOutfitBonusInfo>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(940, spacing: 34);
        var stage = made.AddPicture("Stage", "ui/panel_inner").Sized(800, 430).Object;
        stage.Add<Clip>();
        stage.AddPicture("Rays", "ui/rays", Color.FromHex("FFCF6B").WithAlpha(0.8f)).Sized(1100, 1100).Object.Add(new Spin { DegreesPerSecond = -14 });
        stage.AddPicture("Glow", "ui/glow", Color.FromHex("FFF6D6")).Sized(760, 620);
        stage.AddPicture("Stand", "album/stand").Anchor(0.5f, 0).At(-190, 60).Sized(330, 118);
        popup.m_hatchling = stage.AddBox("Hatchling").Anchor(0.5f, 0).Pivot(0.5f, 0).At(-190, 78).Sized(262, 262).Add<SkeletonHatchlingGraphic>();
        stage.AddPicture("Then", "icons/arrow", Kit.Brown).Sized(96, 96).At(10, 10);
        stage.AddPicture("Coins", "icons/coin").Sized(190, 190).At(200, 10).Breathing(0.05f, 0.8f);
        stage.AddPicture("More", "icons/plus").Sized(90, 90).At(290, 96);
        made.AddText("Text", "TID_OUTFIT_BONUS_TEXT", 50, Kit.Brown).Sized(780, 60).GrowingDown();
        made.AddTextButton("Ok", "TID_BUTTON_OK", popup.OnOkTapped, "green", 480);
        made.AddTitle("TID_OUTFIT_BONUS_TITLE", 800);
    });

    private void OnOkTapped() => Leave(null);
}
