using Plumora.Backend.Players;
using Plumora.Backend.Web;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Island;
using Plumora.Game.Player;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;
using LevelBoundItemTypes = Plumora.Game.Player.LevelBoundInventoryItem.LevelBoundItemTypes;

namespace Plumora.Backend;

public sealed class RewardsTests : IDisposable
{
    private readonly GameServer m_server;
    private readonly Caller m_game;

    public RewardsTests()
    {
        m_server = ServerStage.Start(new ServerSettings
        {
            Chance = new Random(1),
            Catalogue = new HatchlingCatalogue
            {
                hatchlings =
                {
                    ["ch1_h1_pip"] = new HatchlingInfo { stringId = "ch1_h1_pip", outfits = [new OutfitInfo { outfitId = "hat" }, new OutfitInfo { outfitId = "crown", rarity2 = OutfitInfo.Rarity2.Epic }] },
                    ["sn1_h1"] = new HatchlingInfo { stringId = "sn1_h1", outfits = [new OutfitInfo { outfitId = "sn1_scarf" }] },
                },
            },
            Gifts = new GiftConfig.Data
            {
                buckets = [new GiftConfig.GiftBucket
                {
                    id = "three", amounts = [0, 0, 0, 1],
                    rewards = [new GiftConfig.GiftBucketReward { weight = 1, type = ItemTypes.Outfit, outfitRarity = OutfitInfo.Rarity2.Any, duplication = GiftConfig.Duplication.New }],
                }],
                gachaConfigs = [new GiftConfig.GachaConfig { gachaType = ItemTypes.GachaToken, bucketId = "three" }],
            },
            Hosts = [.. Features.MakeAll<FeatureHost>(), new ChestHost()],
        });
        m_game = new Caller(m_server);
    }

    public void Dispose()
    {
        m_game.Dispose();
        ServerStage.Stop(m_server);
    }

    [Fact]
    public void An_outfit_is_owned_once_and_then_becomes_something_else()
    {
        GiftConfig.GiftBucketReward common = new() { type = ItemTypes.Outfit, outfitRarity = OutfitInfo.Rarity2.Common, outfitArea = GiftConfig.OutfitArea.Saga, duplication = GiftConfig.Duplication.New };
        Assert.Equal("Outfit hat 1", Open(common));
        var (second, gift) = OpenChest(common);
        Assert.Equal((ItemTypes.CraftingToken, "hat", GachaGiftItem.ReplacementReason.NoNewOutfits), (gift.type, gift.replacedItem!.stringId, gift.replacementReason));
        Assert.True(gift.count > 0);
        Assert.Equal(gift.count, second.Inventory.First(static item => item.itemType == ItemTypes.CraftingToken).count);
        var owned = Assert.Single(second.Inventory, static item => item.itemType == ItemTypes.Outfit);
        Assert.Equal((1, 1), (owned.count, owned.level));
        common.duplication = GiftConfig.Duplication.Duplicate;
        Assert.Equal(GachaGiftItem.ReplacementReason.DuplicateOutfit, OpenChest(common).Gift.replacementReason);
        (second, gift) = OpenChest(new GiftConfig.GiftBucketReward { type = ItemTypes.Outfit, outfitRarity = OutfitInfo.Rarity2.Any, outfitArea = GiftConfig.OutfitArea.Seasonal });
        Assert.Equal(("sn1_scarf", 1, "sn1_h1"), (gift.stringId, gift.count, second.Inventory.OfType<HatchlingInventoryItem>().Single().stringId));
        Assert.Equal("Outfit crown 1", Open(new GiftConfig.GiftBucketReward { type = ItemTypes.Outfit, outfitRarity = OutfitInfo.Rarity2.Epic }));
    }

    [Fact]
    public void New_outfits_in_one_chest_differ()
    {
        m_game.Tell(new Inventory.OperationAddItem(ItemTypes.GachaToken, null, 1));
        var opened = m_game.Merge(m_game.Ask<GachaTokenConsumeResponse>("/gacha/consume?gachaType=GachaToken", m_game.Payload()));
        Assert.Equal(["crown", "hat", "sn1_scarf"], opened.giftItems.Select(static gift => gift.stringId).Order(StringComparer.Ordinal));
        Assert.Contains(opened.Inventory, static item => item is HatchlingInventoryItem { stringId: "sn1_h1" });
    }

    /// <summary>Both were drawn before either was owned.</summary>
    [Fact]
    public void The_same_outfit_twice_in_one_bundle_is_an_outfit_and_something_else()
    {
        m_game.Tell(new Inventory.OperationVideoReward("hats"));
        var status = m_game.Tell(new Inventory.OperationClaimBundle("hats"));
        Assert.Equal(("hat", 1), (status.Inventory.Single(static item => item.itemType == ItemTypes.Outfit).stringId, status.Inventory.Single(static item => item.itemType == ItemTypes.Outfit).count));
        Assert.True(status.Inventory.First(static item => item.itemType == ItemTypes.CraftingToken).count > 0);
    }

    /// <summary>The reveal shows what lies in the bundle, and an outfit would look like a new one.</summary>
    [Fact]
    public void In_a_bundle_that_waits_lies_no_outfit_that_the_player_has_by_now()
    {
        m_game.Tell(new Inventory.OperationVideoReward("hats"));
        var waiting = Assert.Single(m_game.Tell(new Inventory.OperationVideoReward("late hats")).itemBundles, static bundle => bundle.id == "late hats");
        Assert.Equal([ItemTypes.Outfit, ItemTypes.CraftingToken], waiting.items.Select(static gift => gift.type));

        var status = m_game.Tell(new Inventory.OperationClaimBundle("hats"));
        var gifts = Assert.Single(status.itemBundles).items;
        Assert.Equal([(ItemTypes.CraftingToken, "hat"), (ItemTypes.CraftingToken, "hat")], gifts.Select(static gift => (gift.type, gift.replacedItem?.stringId)));
        int shown = Count(status) + gifts.Sum(static gift => gift.count);
        Assert.Equal(shown, Count(m_game.Tell(new Inventory.OperationClaimBundle("late hats"))));

        static int Count(PlayerStatusResponse status) => status.Inventory.First(static item => item.itemType == ItemTypes.CraftingToken).count;
    }

    /// <summary>From an hour on, only whole hours are told.</summary>
    [Fact]
    public void Minutes_are_added_up_as_far_as_the_sum_can_be_told()
    {
        var gifts = new[] { 30, 30, 30, 15, 60 }.Select(static minutes => new GachaGiftItem { type = ItemTypes.UnlimitedLives, count = minutes });
        Assert.Equal([120, 45], Rewards.Join(gifts).Select(static gift => gift.count));
    }

    [Fact]
    public void Gifts_go_where_they_are_counted()
    {
        var (status, gift) = OpenChest(new GiftConfig.GiftBucketReward { type = ItemTypes.LevelBoundInventoryItem, levelBound = LevelBoundItemTypes.BoosterRandom, min = 1, max = 1 });
        Assert.NotNull(Assert.Single(status.Inventory.OfType<LevelBoundInventoryItem>()).GetHeroTypes());
        Assert.NotEqual(LevelBoundItemTypes.BoosterRandom, gift.levelBoundType);
        (status, gift) = OpenChest(new GiftConfig.GiftBucketReward { type = ItemTypes.BoosterHammer, min = 2, max = 4 });
        Assert.InRange(gift.count, 2, 4);
        Assert.Equal(3 + gift.count, status.Inventory.First(static item => item.itemType == ItemTypes.BoosterHammer).count);
        (status, _) = OpenChest(new GiftConfig.GiftBucketReward { type = ItemTypes.LeagueWelcomeToken, min = 5, max = 5 });
        Assert.DoesNotContain(status.Inventory, static item => item is { itemType: ItemTypes.LeagueWelcomeToken, count: > 0 });
        Assert.Equal("keys 5", status.specialOfferId);
    }

    /// <summary>Their time runs from the opening of the chest.</summary>
    [Theory]
    [InlineData(ItemTypes.PreGameBoosterPyrraVexelTemp, ItemTypes.PreGameBoosterPyrraAndVexel)]
    [InlineData(ItemTypes.PreGameBoosterPyrraThudraTemp, ItemTypes.PreGameBoosterThudra)]
    [InlineData(ItemTypes.PreGameBoosterPyrraVexelThudraTemp, ItemTypes.PreGameBoosterPyrraVexelThudra)]
    public void Birds_for_a_while_come_to_who_knows_them_and_others_get_some_to_keep(ItemTypes type, ItemTypes kept)
    {
        var line = new GiftConfig.GiftBucketReward { type = type, min = 30, max = 30 };
        int before = m_game.Tell().Inventory.First(item => item.itemType == kept).count;
        var (status, gift) = OpenChest(line);
        Assert.Equal((kept, 1, before + 1), (gift.type, gift.count, status.Inventory.First(item => item.itemType == kept).count));
        Assert.DoesNotContain(status.unlimitedItems, static window => window.end > 0);

        var payload = m_game.Payload();
        payload.islandTutorialProgress = (long)TutorialBase.Progress.D6Completed;
        m_game.Tell(payload);
        long begun = OpenChest(line).Status.timestamp;
        (status, gift) = OpenChest(line);
        var window = Assert.Single(status.unlimitedItems, static window => window.end > 0);
        Assert.Equal((type, 30, type), (gift.type, gift.count, window.itemType));
        Assert.Equal(begun + (60 * 60_000), window.end);
    }

    private string Open(GiftConfig.GiftBucketReward line) => OpenChest(line).Gift is var gift ? $"{gift.type} {gift.stringId} {gift.count}" : "";

    private (PlayerStatusResponse Status, GachaGiftItem Gift) OpenChest(GiftConfig.GiftBucketReward line)
    {
        var answer = m_game.Merge(m_game.Ask<GachaTokenConsumeResponse>("/chest/open", new ChestHost.RequestData
        {
            userId = m_game.Id, statusNumber = m_game.StatusNumber, line = line,
        }));
        return (answer, answer.giftItems.Single());
    }

    /// <summary>Gives what it is told to, and counts welcome keys by itself.</summary>
    private sealed class ChestHost : FeatureHost
    {
        public override void AddCalls(CallBook calls) => calls.Add("/chest/open", static (visit, call) => new GachaTokenConsumeResponse
        {
            giftItems = visit.Rewards.Grant([visit.Rewards.DrawOne([call.Body<RequestData>().line])], "chest"),
        });

        public override void Tell(Visit visit, PlayerStatusResponse status) => status.specialOfferId = "keys " + visit.Own<Tokens>().count;

        public override bool GrantVideo(Visit visit, string video)
        {
            visit.Leave(new ItemBundle
            {
                id = video, items = [.. Enumerable.Range(0, 2).Select(static _ => new GachaGiftItem { type = ItemTypes.Outfit, stringId = "hat", count = 1 })],
            });
            return true;
        }

        public override bool Take(Visit visit, GachaGiftItem gift)
        {
            if (gift.type != ItemTypes.LeagueWelcomeToken)
                return false;
            visit.Own<Tokens>().count += gift.count;
            return true;
        }

        public sealed class RequestData : RequestPlayerStatus.RequestData
        {
            public GiftConfig.GiftBucketReward line = new();
        }

        private sealed class Tokens
        {
            public int count;
        }
    }
}
