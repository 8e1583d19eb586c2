using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Level;

/// <summary>What the hatchlings' wardrobe adds to every won level.</summary>
public sealed class LevelCompleteOutfitBonusPage : LevelCompleteScorePageItemUI
{
    private Label m_outfitBonusText = null!;

    public void Dress()
    {
        Dress("TID_OUTFIT_REWARD", hasCoin: true, hasFeather: true);
        var badge = Object.AddPicture("Outfits", "icons/outfit_bonus").Anchor(0, 0.5f).Sized(130, 130).At(76, -22);
        m_outfitBonusText = badge.Object.AddLabel("Number", "0", 46, Kit.Cream).Fill(6, 4, 6, 64).Outlined(Kit.Brown, 7);
    }

    public void SetOutfitNumber() => m_outfitBonusText.Text =
        GameConfig.CalculateOutfitLevelWinCoins(Inventory.Instance?.GetFilteredOutfitItems() ?? []).ToString(CultureInfo.InvariantCulture);
}
