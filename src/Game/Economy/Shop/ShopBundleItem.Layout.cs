using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.Economy;

public sealed partial class ShopBundleItem
{
    private static readonly string[] s_rarityColors = ["8FCB6B", "3F9BE8", "9A5BD6", "FF9A2E", "FFF3DC"];

    private Label m_text = null!;
    private Label? m_textForMinute;
    private Picture? m_imageBlip;
    private SceneObject? m_outfitAssetContainer;
    private SceneObject[] m_rarityAssets = [];
    private Label m_rarityText = null!;
    private SceneObject m_genericOutfitDisplay = null!;
    private SkeletonHatchlingGraphic m_specificOutfitSkeleton = null!;
    private UITooltipSpawner m_outfitTooltip = null!;

    /// <summary>A slot of about a hand's width: the icon with its number at the corner, or with a duration below.</summary>
    public static ShopBundleItem AddSlot(SceneObject parent, string name = "Slot")
    {
        var made = parent.AddBox(name).Sized(168, 168);
        var slot = made.Add<ShopBundleItem>();
        slot.AddOutfit(made);
        slot.IconImage = made.AddPicture("Icon").Anchor(0, 0.5f).Pivot(0, 0.5f).At(0, 0.5f).Sized(150, 150);
        slot.IconImage.PreserveAspect = true;
        slot.m_imageBlip = made.AddPicture("Blip", "ui/counter").Anchor(1, 0).At(-52, 34).Sized(124, 66);
        slot.m_text = AddText(made, "Amount").Anchor(1, 0).At(-52, 36).Sized(94, 56);
        slot.m_textForMinute = AddText(made, "Duration").Anchor(0.5f, 0).At(0, 20).Sized(176, 52).Hidden();
        return slot;
    }

    private void AddOutfit(SceneObject made)
    {
        var outfit = m_outfitAssetContainer = made.AddBox("Outfit").Fill().Hidden();
        var rarities = outfit.AddBox("Rarities").Fill();
        m_rarityAssets = Array.ConvertAll(s_rarityColors, color =>
            rarities.AddPicture(color, "ui/glow", Color.FromHex(color)).Fill(-16, -16, -16, -16).Hidden().Object);
        m_genericOutfitDisplay = outfit.AddPicture("Any", "icons/outfit").Sized(140, 140).At(0, 8).Object;
        m_specificOutfitSkeleton = outfit.AddBox("Hatchling").Sized(140, 140).At(0, 8).Add<SkeletonHatchlingGraphic>();
        m_rarityText = AddText(outfit, "Rarity").Anchor(0.5f, 0).At(0, 20).Sized(176, 48);
        m_outfitTooltip = outfit.Add<UITooltipSpawner>();
        // Everything else that is tapped here means the tile behind.
        var face = made.Add(new Button { Content = outfit.Rect, Accepts = _ => m_isSpecificOutfit });
        face.Clicked += ItemOnClick;
    }

    private static Label AddText(SceneObject made, string name)
    {
        var label = made.AddLabel(name, "", 42, Kit.Cream).Outlined(Kit.Brown, 6);
        label.BestFit = true;
        label.Wrap = false;
        return label;
    }
}
