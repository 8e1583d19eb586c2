using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.Economy;

public sealed partial class GachaOutfitRewardItem
{
    private static readonly string[] s_rarityColors = ["8FCB6B", "3F9BE8", "9A5BD6", "FF9A2E", "FFF3DC"];

    private Label m_text = null!;
    private SkeletonHatchlingGraphic m_hatchlingGraphic = null!;
    private SceneObject m_unknownGraphic = null!;
    private Label m_rarityText = null!;
    private SceneObject m_rarityBG = null!;
    private Label m_outfitBonusText = null!;

    public static Template Template { get; } = new("Outfit reward", made =>
    {
        made.Sized(400, 440);
        var item = made.Add<GachaOutfitRewardItem>();
        var rarities = item.m_rarityBG = made.AddBox("Rarities").Sized(400, 440);
        foreach (string color in s_rarityColors)
        {
            var light = Color.FromHex(color);
            var rarity = rarities.AddBox(color).Fill();
            rarity.AddPicture("Rays", "ui/rays", light).Sized(500, 500).At(0, 82).Object.Add(new Spin { DegreesPerSecond = -24 });
            rarity.AddPicture("Glow", "ui/glow", light).Sized(500, 500).At(0, 82);
            rarity.AddPicture("Ribbon", "ui/chip", light).Sized(320, 76).At(0, -122);
        }

        item.m_unknownGraphic = made.AddPicture("Unknown", "icons/outfit").Sized(310, 310).At(0, 82).Object;
        item.m_hatchlingGraphic = made.AddBox("Hatchling").Sized(310, 310).At(0, 82).Add<SkeletonHatchlingGraphic>();
        item.m_rarityText = made.AddLabel("Rarity", "", 48, Kit.Cream).Sized(300, 66).At(0, -120).Outlined(Kit.Brown, 7);
        item.m_rarityText.BestFit = true;
        item.OutfitBonusIcon = made.AddPicture("Bonus", "icons/coin").Sized(104, 104).At(128, -8).Object;
        item.m_outfitBonusText = item.OutfitBonusIcon.AddLabel("Number", "", 54, Kit.Cream).Sized(130, 76).Outlined(Kit.Brown, 8);
        item.m_text = made.AddLabel("Text", "", 46, Color.FromHex("FFE2A6")).Sized(460, 130).At(0, -214).Outlined(Kit.Brown, 8);
        item.m_text.BestFit = true;
    }, isRect: true);
}
