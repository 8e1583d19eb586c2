/*
 * Shows a chest of the raid shop with the odds of each rarity of outfit. Open stores the item, and
 * UpdateView writes its name, picture and odds. Describe turns the weights of the rewards into
 * whole percentages and chooses whether a line for other prizes is added. A change of language
 * runs UpdateView again, as the text is put together from translated pieces.
 */
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>What one of the shop's chests may hold, and how likely.</summary>
public sealed class PopupRaidShopChestInfo : PopupBase
{
    private const string LOC_ODD_LEGENDARY = "TID_RAID_SHOP_GACHA_ODD_1";
    private const string LOC_ODD_EPIC = "TID_RAID_SHOP_GACHA_ODD_2";
    private const string LOC_ODD_RARE = "TID_RAID_SHOP_GACHA_ODD_3";
    private const string LOC_OTHER_PRIZES = "TID_OTHER_PRIZES";

    private Label m_title = null!;
    private Label m_textDescription = null!;
    private Picture imageChest = null!;
    private RaidShopItemResponse? raidShopItem;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupRaidShopChestInfo>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(900, spacing: 26);
        var stage = made.AddBox("Stage").Sized(700, 380);
        stage.AddPicture("Rays", "ui/rays", Color.FromHex("FFDF8E")).Sized(600, 600).Object.Add(new Spin { DegreesPerSecond = 12 });
        popup.imageChest = stage.AddPicture("Chest").Sized(400, 350);
        popup.imageChest.PreserveAspect = true;
        popup.imageChest.Breathing();
        popup.m_textDescription = made.AddPicture("Card", "ui/panel_inner").Sized(780, 330).Object.AddLabel("Odds", "", 46, Kit.Brown).Fill(30, 20, 30, 20);
        popup.m_textDescription.BestFit = true;
        popup.m_title = made.AddTitle("", 660);
        made.AddCloseButton(popup.OnCloseButtonPressed);
    });

    /// <summary>A line for each kind of outfit; the last one only where the chest may hold something else.</summary>
    public static string Describe(GiftConfig.GiftBucketReward[] rewards)
    {
        float total = rewards.Sum(static reward => reward.weight);
        // No weight at all gives an empty text and keeps Percent from dividing by zero.
        if (total <= 0)
            return "";
        int legendary = Percent(OutfitInfo.Rarity2.Legendary), epic = Percent(OutfitInfo.Rarity2.Epic), rare = Percent(OutfitInfo.Rarity2.Rare);
        // Anything with weight that is not an outfit of the three rarities counts as another
        // prize. Entries of weight 0 are ignored, so they cannot bring up the extra line.
        bool hasOthers = rewards.Any(static reward => reward.weight > 0 && reward is not { type: Inventory.ItemTypes.Outfit, outfitRarity: OutfitInfo.Rarity2.Legendary or OutfitInfo.Rarity2.Epic or OutfitInfo.Rarity2.Rare });
        int others = hasOthers ? 100 - legendary - epic - rare : 0;
        // Percent rounds up, so the parts may add up to more than 100, and the last kind takes
        // what remains. Weights 1, 5 and 194 of 200 give 1, 3 and 97; rare becomes 96. With other
        // prizes rare keeps its own figure and they take the rest: 1, 5, 94 and 100 give 1, 3, 47
        // and 49.
        if (!hasOthers)
            rare = 100 - legendary - epic;
        string text = $"{Line(LOC_ODD_LEGENDARY, legendary)}\n{Line(LOC_ODD_EPIC, epic)}\n{Line(LOC_ODD_RARE, rare)}";
        // Rounding up can leave nothing for the other prizes, and then their line is left out.
        return others > 0 ? $"{text}\n{Localizer.Localize(LOC_OTHER_PRIZES)}: {LanguageForms.WritePercent(others)}" : text;

        // Rounding up means that a kind with any weight is never shown as 0: 0.5 percent becomes
        // 1.
        int Percent(OutfitInfo.Rarity2 rarity) =>
            (int)MathF.Ceiling(100 * rewards.Where(reward => reward.type == Inventory.ItemTypes.Outfit && reward.outfitRarity == rarity).Sum(static reward => reward.weight) / total);
    }

    public void Open(RaidShopItemResponse item)
    {
        raidShopItem = item;
        Open();
    }

    public override void DebugOpen() => Open(MadeUpRaid.Chest(80, 3, RaidShopItemChestType.Epic, "TID_RAID_CHEST_EPIC", 10, 40, 30, 20));

    protected override void UpdateView()
    {
        base.UpdateView();
        // A language change may call this before Open has stored an item; then there is nothing to
        // write.
        if (raidShopItem is not { } item)
            return;
        m_textDescription.Text = Describe(item.bucketRewards);
        m_title.SetText(item.name);
        imageChest.Sprite = RaidShopItem.GetChestSprite(item.type);
    }

    protected override void OnLocalizationReloaded(LocalizationReloaded reloaded)
    {
        base.OnLocalizationReloaded(reloaded);
        UpdateView();
    }

    private static string Line(string textId, int percent) => StringUtils.Format(Localizer.Localize(textId), percent);
}
