using System.Globalization;
using Plumora.Game.Framework;

namespace Plumora.Game.Player;

/// <summary>What events tell of the player's progress and purse.</summary>
public sealed class AnalyticsState : Feature, IHasPlayerState
{
    private const string Unlimited = "999";

    public IEnumerable<(int Turn, Action<Dictionary<string, string>> Tell)> PlayerState => [(1, TellProgress), (6, TellPurse), (8, TellBoosters), (9, TellLives)];

    private static void TellProgress(Dictionary<string, string> values)
    {
        if (GameProgress.Instance is not { } progress)
            return;
        values["session_id"] = Text(progress.GetSessionCount());
        values["level_max"] = Text(progress.LastLevelIndex + 1);
        values["level_attempts"] = Text(progress.GetLastLevelAttempts());
    }

    private static void TellPurse(Dictionary<string, string> values)
    {
        if (Inventory.Instance is not { } inventory)
            return;
        values["bal_hc"] = Text(inventory.GetHardCoins());
        values["bal_sc"] = Text(inventory.GetBirdCoins());
        values["bal_cc"] = Text(inventory.GetCraftingToken());
        values["bal_ecc"] = Text(inventory.GetCraftingTokenEvent());
        values["bal_gachatoken1"] = Text(inventory.GetGachaTokens(Inventory.ItemTypes.GachaToken));
        values["bal_gachatoken2"] = Text(inventory.GetGachaTokens(Inventory.ItemTypes.GachaTokenGood));
        values["bal_outfits"] = Text(inventory.GetOutfitItemsCount());
        values["bal_saga_outfits"] = Text(inventory.GetSagaOutfitCount());
        values["bal_hatchlings_base"] = Text(inventory.GetHatchlingCount());
        values["bal_saga_hatchlings"] = Text(inventory.GetSagaHatchlingCount());
    }

    private static void TellBoosters(Dictionary<string, string> values)
    {
        if (Inventory.Instance is not { } inventory)
            return;
        values["bal_boost_1"] = Text(inventory.GetPreGameBoosterPyrraAndVexel());
        values["bal_boost_2"] = Text(inventory.GetPreGameBoosterThudra());
        values["bal_boost_3"] = Text(inventory.GetPreGameBoosterPyrraVexelThudra());
        values["bal_boost_4"] = Text(inventory.GetBoosterHulvar());
        values["bal_boost_5"] = Text(inventory.GetBoosterHammer());
        values["bal_boost_6"] = Text(inventory.GetBoosterColorRemover());
        values["bal_boost_social"] = Text(inventory.GetLevelGiftCount());
    }

    private static void TellLives(Dictionary<string, string> values)
    {
        if (Inventory.Instance is not { } inventory || GameProgress.Instance is not { } progress)
            return;
        bool isUnlimited = progress.HasUnlimitedLives();
        int lives = inventory.GetLivesCount();
        values["bal_life"] = isUnlimited ? Unlimited : Text(lives);
        values["life_cap"] = isUnlimited ? Unlimited : Text(GameConfig.MaxLivesCount - lives);
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
