using System.Text;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Rarity = Plumora.Game.Hatchlings.OutfitInfo.Rarity2;

namespace Plumora.Game.Hatchlings;

public sealed class CatalogueTests : IDisposable
{
    private readonly GameStage m_stage = new();

    public CatalogueTests() => m_stage.Start();

    private static IslandData Catalogue => IslandData.Instance!;

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void Everybody_who_can_move_in_has_a_name_outfits_and_a_reward()
    {
        Assert.Equal((true, ""), (Catalogue.Validate().isValid, Catalogue.ValidationMessage));
        // Each lives in one room, and nobody else does.
        Assert.Equal(
            Catalogue.m_hatchlingsData.Select(static hatchling => hatchling.stringId).Order(StringComparer.Ordinal),
            GameConfig.RoomConfigs!.SelectMany(static room => room.roomHatchlings!).Select(static entry => entry.hatchling!).Order(StringComparer.Ordinal));
        Assert.All(Catalogue.m_hatchlingsData, hatchling =>
        {
            Assert.DoesNotContain("TID", hatchling.config.DisplayName);
            Assert.Equal(hatchling.config.m_temper, Assert.Single(hatchling.config.SpeechGroups));
            Assert.Equal(2, hatchling.config.m_btConfigs.Count);
            Assert.Contains(hatchling.outfits.Take(3), outfit => outfit.rarity2 == Rarity.Common);
            Assert.True(hatchling.outfits.Count >= 3);
        });
        foreach (var rarity in Enum.GetValues<Rarity>().Where(rarity => rarity != Rarity.Any))
        {
            Assert.False(OutfitPrice.OfLevelUp(Catalogue.GetOutfitLevelUpPrice(1, rarity))!.Value.IsFree);
            Assert.False(OutfitPrice.OfLevelUp(Catalogue.GetOutfitLevelUpPrice(2, rarity))!.Value.IsFree);
            Assert.Null(Catalogue.GetOutfitLevelUpPrice(3, rarity));
        }
    }

    [Fact]
    public void Whoever_asks_for_too_much_gets_the_nearest_or_nothing()
    {
        Assert.Equal((Catalogue.m_hatchlingsData[0], Catalogue.m_hatchlingsData[^1]), (Catalogue.GetHatchlingInfo(-5), Catalogue.GetHatchlingInfo(Catalogue.GetHatchlingsCount())));
        Assert.All(Enumerable.Range(0, 30), _ => Assert.StartsWith("ch1_", Catalogue.GetRandomHatchlingInfo(3).stringId));
        Assert.Equal("ch1_h2_dotty", Catalogue.GetHatchlingInfoByOutfitId("ch1_h2_outfit4")!.stringId);
        Assert.Null(Catalogue.GetOutfitInfo("<NO_OUTFIT>"));
        Assert.Empty(m_stage.Errors);
        Assert.Null(Catalogue.GetOutfitInfo(""));
        Assert.Equal([Rarity.Rare], Catalogue.GetOutfitRarities([Inventory.NewOutfitItem("ch1_h1_outfit3"), Inventory.NewOutfitItem("gone")]));
        Assert.Equal(
            ["Invalid argument outfitId: null or empty!", "IslandData :: GetOutfitRarities :: can't find outfitInfo for gone"], m_stage.Errors);
    }

    [Fact]
    public void Remote_values_change_what_they_name_and_last_until_the_next_version()
    {
        int outfits = Catalogue.GetHatchlingInfo("ch1_h1_pip")!.outfits.Count;
        Catalogue.ConfigureFrom("[]");
        Assert.Equal("Skipping Island Data configuring.", m_stage.Errors[^1]);
        Catalogue.ConfigureFrom("""{"hatchlings": null, "outfitReplacements": null, "hatchlingFillerOutfitReplacements": null}""");
        Assert.Equal((true, ""), (Catalogue.Validate().isValid, Catalogue.ValidationMessage));
        const string Remote = """
            {"hatchlings": {"nobody": {}, "ch1_h1_pip": {"outfits": [
                {"outfitId": "ch1_h1_outfit2", "price": 7, "rarity2": 3, "isHidden": true, "skins": ["other"]}, {"outfitId": "unheard of"}], "rewards": []}},
             "hatchlingFillerLastRoom": 5, "defaultReplacement": {"type": "Outfit"}}
            """;
        string kept = $"{m_stage.UserFolder}/islandData{BuildConfig.BuildVersion}.json";
        m_stage.Disk.Write(kept, Encoding.UTF8.GetBytes(Remote));
        m_stage.Start();
        var pip = Catalogue.GetHatchlingInfo("ch1_h1_pip")!;
        var changed = Catalogue.GetOutfitInfo("ch1_h1_outfit2")!;
        Assert.Equal((outfits, 0, 7, Rarity.Legendary, false, "ch1_h1_outfit2"), (pip.outfits.Count, pip.rewards.Count, changed.price, changed.rarity2, changed.isHidden, changed.skins[0]));
        Assert.NotEmpty(Catalogue.GetHatchlingInfo("ch1_h2_dotty")!.rewards);
        Assert.Equal((false, "No one-off reward for hatchling: ch1_h1_pip"), (Catalogue.Validate().isValid, Catalogue.Validate().message));
        pip.rewards.Add(new Economy.GiftConfig.GiftBucketReward());
        Assert.Equal((true, "", "Default outfit replacement can not also be outfit."), (Catalogue.Validate().isValid, Catalogue.Validate().message, Catalogue.ValidationMessage));

        Catalogue.LoadFromData(Catalogue.GetJsonData());
        Assert.Equal(7, Catalogue.GetOutfitInfo("ch1_h1_outfit2")!.price);
        Catalogue.EditorAddOutfit("ch1_h1_outfit2", "ch1_h2_dotty");
        Assert.StartsWith("Duplicate of OutfitId: ch1_h1_outfit2 in hatchling ch1_h2_dotty.\nPreviously defined in hatchling ch1_h1_pip (0)", Catalogue.Validate().message);
    }

    [Fact]
    public void The_habit_that_came_last_holds()
    {
        var config = Catalogue.GetHatchlingInfo("ch1_h1_pip")!.config.Copy();
        config.AddBTConfig(new BTConfig { m_configs = [new BTNodeConfig { nodeName = "Idle/PlayBall", weight = 9 }] }, rebuildNow: true);
        Assert.Equal(9, config.GetConfigByMethod<BTNodeConfig>(PlayBall).weight);
        Assert.Equal((60, true), (config.GetConfigByMethod<BTDepressedNodeConfig>(Sulk).minCooldown, config.GetConfigByMethod<BTDepressedNodeConfig>(Sulk).isEnabled));
        Assert.NotEqual(9, Catalogue.GetHatchlingInfo("ch1_h1_pip")!.config.GetConfigByMethod<BTNodeConfig>(PlayBall).weight);
    }

    [BTSubTree("Idle/PlayBall", typeof(BTNodeConfig))]
    private static void PlayBall()
    {
    }

    [BTSubTree("Depressed", typeof(BTDepressedNodeConfig))]
    private static void Sulk()
    {
    }
}
