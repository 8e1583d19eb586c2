using Plumora.Game.App;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>Hatchlings, outfits and tokens for those who only look at a screen.</summary>
public static class OutfitsExhibit
{
    private static readonly (string Id, int Level)[] s_outfits =
    [
        ("ch1_h1_outfit1", 3), ("ch1_h1_outfit2", 2), ("ch1_h1_outfit3", 1), ("ch1_h1_outfit6", 1),
        ("ch1_h2_outfit1", 3), ("ch1_h2_outfit2", 1), ("ch1_h2_outfit3", 1), ("ch1_h2_outfit4", 2), ("ch1_h2_outfit5", 1), ("ch1_h2_outfit6", 1),
    ];

    /// <param name="isNewcomer">Who has just moved in owns no outfit yet.</param>
    public static void Give(bool isNewcomer = false)
    {
        if (!FirstScreen.IsOnlyLook || Inventory.Instance is not { } inventory || inventory.GetHatchlingCount() > 0)
            return;
        foreach (var (id, level) in isNewcomer ? [] : s_outfits)
            inventory.AddItem(new InventoryItemBase(Inventory.ItemTypes.Outfit, id, 1) { level = level });
        inventory.AddHatchlingItem("ch1_h1_pip", false)!.outfitId = isNewcomer ? null : "ch1_h1_outfit2";
        inventory.AddHatchlingItem("ch1_h2_dotty", false)!.outfitId = "ch1_h2_outfit4";
        inventory.AddCraftingToken(260, true);
        inventory.AddBirdCoins(9000, true);
        GameProgress.Instance!.AddToNewOutfitIds("ch1_h2_outfit6");
        GameProgress.Instance.SetLastLevelIndex(12);
    }
}
