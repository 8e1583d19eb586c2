using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

public static class RarityColors
{
    extension(ColorUtils)
    {
        public static Color RarityColor(OutfitInfo.Rarity2 rarity) => GameData.Instance!.RarityColors[(int)rarity];
    }
}
