using System.Text;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Island;
using Plumora.Game.Quests;
using Plumora.Game.Services;
using srv;
using ItemTypes = Plumora.Game.Player.Inventory.ItemTypes;

namespace Plumora.Game.Player;

public sealed class GameConfigTests : IDisposable
{
    private readonly GameStage m_device = new GameStage().Start();

    private static GameConfig Config => GameConfig.Instance!;

    public void Dispose() => m_device.Dispose();

    [Fact]
    public void The_built_in_configuration_is_sound_and_makes_the_game_playable_offline()
    {
        Assert.Equal("", Config.Validate().message);
        int[] times = [GameConfig.TimeToRefillLifeSec, GameConfig.TimeToRefillFreeGachaSec, GameConfig.TimeToRefillSeasonAdsGacha];
        Assert.All(times, static seconds => Assert.True(seconds > 0));
        ItemTypes[] boosters = [ItemTypes.BoosterHammer, ItemTypes.BoosterHulvar, ItemTypes.BoosterColorRemover];
        Assert.All(boosters, static booster => Assert.True(GameConfig.GetBoosterUnlockLevelIndex(booster) > 0));
        ItemTypes[] sold = [.. boosters, ItemTypes.PreGameBoosterPyrraAndVexel, ItemTypes.PreGameBoosterThudra, ItemTypes.PreGameBoosterPyrraVexelThudra];
        Assert.All(sold, static booster => Assert.True(GameConfig.GetBoosterPrice(booster) > 0, "It would be given away, or even be paid for."));
        Assert.Equal(-1, GameConfig.GetBoosterUnlockLevelIndex(ItemTypes.Life));
        // Rooms are found by their place, so those of the seasons come last.
        var rooms = GameConfig.RoomConfigs!;
        var lasting = rooms.TakeWhile(static room => !RoomData.IsSeasonalRoomId(room.roomId)).ToList();
        Assert.Equal(lasting.Select(static (_, index) => "ch" + (index + 1)), lasting.Select(static room => room.roomId));
        Assert.All(rooms[lasting.Count..], static room => Assert.True(RoomData.IsSeasonalRoomId(room.roomId)));
        foreach (var room in rooms)
        {
            var hatchlings = room.roomHatchlings!;
            Assert.Equal(hatchlings.OrderBy(entry => entry.unlockLevel), hatchlings);
            Assert.Equal(room == rooms[0] || !lasting.Contains(room) ? 0 : 1, hatchlings.Count(entry => entry.initiallyInRoom));
            Assert.Equal(Enum.GetValues<OutfitInfo.Rarity2>()[..4], room.duplicateOutfitAmounts!.Select(amount => amount.rarity));
        }

        // A room's first resident comes with the last of the room before.
        Assert.Equal(lasting.SkipLast(1).Select(static room => room.roomHatchlings![^1].unlockLevel), lasting.Skip(1).Select(static room => room.roomHatchlings![0].unlockLevel));
        Assert.Equal(("ch5", 4), (GameConfig.FindRoomIdForHatchling("ch5_h6_cloud"), GameConfig.CalculateHatchlingRoomIndex("ch5_h6_cloud")));
        // Each further offer of moves costs more and brings more.
        var offers = GameConfig.ExtraTurnsProducts();
        Assert.True(offers.Length > 1 && offers[0] is { turnsCount: > 0, priceHardCoins: > 0 });
        Assert.All(offers.Zip(offers[1..]), static step => Assert.True(
            step.First.priceHardCoins < step.Second.priceHardCoins && step.First.turnsCount <= step.Second.turnsCount && step.First.boosters!.Length < step.Second.boosters!.Length));
        Assert.True(GameConfig.OfflineGacha is { maxLevel: > 0, rewardList.Length: > 0 });
        Assert.False(GameConfig.CanShowInterstitial(1000) || GameConfig.CanShowRewardedInterstitial(19) || GameConfig.CanShowSurvey(1000));
    }

    [Fact]
    public void Queries_count_as_agreed()
    {
        Config.SetData("""
            {"birdCoinsPerLevelComplete": 500, "coinsPerRemainingTurn": 10, "coinsPerUnusedBird": [100, 200, 300],
             "outfitRarityCoinsReward": [{"rarity": "Rare", "coinsReward": 10}, {"rarity": "Epic", "coinsReward": 15}],
             "roomConfigs": [
                {"roomId": "ch1", "roomHatchlings": [{"hatchling": "ch1_h1_pip", "unlockLevel": 2}, {"hatchling": "ch1_h2_dotty", "unlockLevel": 5}]},
                {"roomId": "ch2", "roomHatchlings": [{"hatchling": "ch2_h1_sandy", "unlockLevel": 5, "initiallyInRoom": true}, {"hatchling": "ch2_h2_bun", "unlockLevel": 14}]}]}
            """);
        Assert.Equal((1200, 0, 1830), (GameConfig.CalculateCoinsForRemainingBirds(5), GameConfig.CalculateCoinsForRemainingBirds(-1), GameConfig.CalculateLevelWinCoins(13, 5)));
        Assert.Null(GameConfig.GetRoomConfig(-1));
        Assert.Null(GameConfig.GetRoomConfig(2));
        Assert.Equal("ch1_h2_dotty", GameConfig.CalculateNextHatchlingUnlockForLevel(3)!.hatchling);
        Assert.Equal("ch2_h2_bun", GameConfig.CalculateNextHatchlingUnlockForLevel(6)!.hatchling);
        Assert.Null(GameConfig.CalculateNextHatchlingUnlockForLevel(999));
        Assert.Equal("ch1_h1_pip", GameConfig.CalculatePreviousHatchlingUnlockForLevel(5)!.hatchling);
        Assert.Equal((0, 1), (GameConfig.CalculateHatchlingVisualProgress(2, 5), GameConfig.CalculateHatchlingVisualProgress(9, 5)));
        Assert.Equal(0.7230, GameConfig.CalculateHatchlingVisualProgress(4, 5), 3);

        new SceneObject("IslandData").Add(new IslandData
        {
            m_hatchlingsData = [new HatchlingInfo { stringId = "h", outfits = [new OutfitInfo { outfitId = "a", rarity2 = OutfitInfo.Rarity2.Rare }, new OutfitInfo { outfitId = "b", rarity2 = OutfitInfo.Rarity2.Epic }] }],
        });
        m_device.Inventory.AddItem(new InventoryItemBase(ItemTypes.Outfit, "a", 1) { level = 2 });
        Assert.Equal(27, GameConfig.CalculateOutfitLevelWinCoins([Inventory.NewOutfitItem("a"), Inventory.NewOutfitItem("b")]));

        Assert.Equal(0, GameConfig.CalculateLevelWinCampaignTokens(4, 0));
        var quests = new SceneObject("QuestManager").Add<QuestManager>();
        quests.CurrentCampaignData = new CampaignData { items = [new QuestGroupItem { isChallenge = true, state = QuestState.Active }] };
        GameManager.Instance!.CurrentQuest = new SingleLifeLevelsQuest();
        Config.SetData("""{"birdCoinsPerLevelComplete": 540, "coinsPerRemainingTurn": 1}""");
        Assert.Equal((54, 55, 0), (GameConfig.CalculateLevelWinCampaignTokens(4, 0), GameConfig.CalculateLevelWinCampaignTokens(5, 0), GameConfig.CalculateCoinsForRemainingBirds(3)));
        GameManager.Instance.CanQuestLevelBeRewarded = () => false;
        Assert.Equal(0, GameConfig.CalculateLevelWinCampaignTokens(4, 0));
    }

    [Fact]
    public void A_new_text_replaces_the_game_configuration_and_overwrites_single_master_values()
    {
        var untouched = (GameConfig.TimeToRefillLifeSec, GameConfig.ShowHintAfterTurn);
        Config.SetData("""{"maxLivesCount": 7, "unheardOf": 1, "extraTurnsData": {"extraTurnsVariants": [{"id": "Big", "extraTurnsInfo": [{"turnsCount": 50}]}]}}""");
        Config.SetData("{ half");
        Config.SetData("");
        Assert.Equal((7, 100), (GameConfig.MaxLivesCount, GameConfig.InitialHardCoins));
        Assert.Null(GameConfig.RoomConfigs);
        Assert.Equal("Error deserializing GameConfig, corrupted data", Assert.Single(m_device.Errors));
        Config.SetMasterConfigData("""{"extraTurnsVariantId": "bIG", "interstitialStartLevel": 5, "levelsCount": 33, "other": {}}""");
        Assert.Equal((50, 33, untouched), (GameConfig.ExtraTurnsProducts()[0].turnsCount, GameConfig.LevelsCount, (GameConfig.TimeToRefillLifeSec, GameConfig.ShowHintAfterTurn)));
        Assert.Equal((false, true), (GameConfig.CanShowInterstitial(4), GameConfig.CanShowInterstitial(5)));
    }

    [Theory]
    [InlineData("2.8.5", "google", "2.9.0")]
    [InlineData("2.8.5", "amazon", "2.10.0")]
    [InlineData("2.10.0", "google", null)]
    public void The_last_forced_version_for_the_channel_counts(string running, string channel, string? expected)
    {
        var versions = new ForcedVersions
        {
            versions =
            [
                new() { version = "2.10.0", forced = true, distributionChannels = ["all"] },
                new() { version = "2.9.0", forced = true, distributionChannels = ["google"] },
                new() { version = "2.99", forced = true, distributionChannels = ["all"] },
                new() { version = "3.0.0", distributionChannels = ["all"] },
            ],
        };
        Assert.Equal(expected, versions.FindForcedVersion(running, channel));
        Assert.Single(m_device.Errors);
    }

    [Fact]
    public void What_arrives_is_kept_for_the_user_who_asked_and_used_only_while_they_are_here()
    {
        var builtIn = (GameConfig.MaxLivesCount, GameConfig.BingoShellPrice);
        int rooms = GameConfig.RoomConfigs!.Length;
        var files = new LateFiles();
        var configuration = new LateConfiguration();
        (m_device.Services.Assets, m_device.Services.AppConfig) = (files, configuration);
        m_device.Login("acc-1", HatchServices.UserLoginStatuses.NewUser);
        m_device.Disk.Write(m_device.Disk.Root + "/download", Encoding.UTF8.GetBytes("""{"maxLivesCount": 8}"""));
        m_device.Login("acc-2", HatchServices.UserLoginStatuses.SwitchedUser);
        files.Loads[0](new Dictionary<string, string> { ["gameConfig.json"] = m_device.Disk.Root + "/download" });
        configuration.Fetches[0]("""{"bingoShellPrice": 99}""");
        Assert.Equal(builtIn, (GameConfig.MaxLivesCount, GameConfig.BingoShellPrice));
        m_device.Login("acc-1", HatchServices.UserLoginStatuses.SwitchedUser);
        Assert.Equal((8, 99), (GameConfig.MaxLivesCount, GameConfig.BingoShellPrice));

        string old = m_device.UserFolder + "/gameConfig0.0.9.json";
        m_device.Disk.Write(old, [1]);
        m_device.Start();
        Assert.Equal((8, 99, false), (GameConfig.MaxLivesCount, GameConfig.BingoShellPrice, m_device.Disk.Exists(old)));
        Assert.Empty(m_device.Errors);

        // An update of the game has brought other values, and nobody has thought of its version.
        m_device.Prefs.SetString("BuiltInConfig", "as it was before");
        m_device.World.Step();
        m_device.Start();
        Assert.Equal(builtIn, (GameConfig.MaxLivesCount, GameConfig.BingoShellPrice));

        m_device.Disk.Write(m_device.UserFolder + "/gameConfig" + BuildConfig.BuildVersion + ".json", "EN, but no more"u8);
        for (int start = 0; start < 2; start++)
        {
            m_device.Start();
            Assert.Equal((builtIn.MaxLivesCount, rooms), (GameConfig.MaxLivesCount, GameConfig.RoomConfigs!.Length));
        }
    }

    [Fact]
    public void Icons_and_names_follow_their_types()
    {
        var data = GameData.Instance!;
        data.ValidateLists();
        Assert.Equal("", data.m_validateMessage);
        Assert.Equal(data.m_rarityColors[3], ColorUtils.RarityColor(OutfitInfo.Rarity2.Legendary));
        Assert.Equal(("pieces/shell", "pieces/pebble"), (data.GetObjectiveMatchableIcon(Board.TileObject.Type.Matchable1), data.GetObjectiveMatchableIcon(Board.TileObject.Type.Matchable8)));
        GameManager.Instance!.CurrentGamePlayMode = GamePlayMode.Event;
        Assert.Equal("pieces/festival_kite", data.GetObjectiveMatchableIcon(Board.TileObject.Type.Matchable1));
        Assert.Null(data.GetObjectiveEnemyIcon((Board.TileObject.Type)307));
        Assert.Equal("pieces/stone_3", data.GetObjectiveStaticIcon((Board.TileObject.Type)108));
        Assert.Empty(m_device.Errors);
        Assert.Equal("pieces/stone_3", data.GetObjectiveStaticIcon((Board.TileObject.Type)120));
        Assert.Single(m_device.Errors);
        Assert.Equal(("Life", "TID_BOOSTER_HAMMER", "TID_LEVEL_GIFT_ALL_BIRDS"), (data.GetInventoryItemNameTextId(ItemTypes.Life),
            data.GetInventoryItemNameTextId(ItemTypes.BoosterHammer),
            data.GetInventoryItemNameTextId(ItemTypes.LevelBoundInventoryItem, LevelBoundInventoryItem.LevelBoundItemTypes.BoosterAll)));
        var coinValue = data.m_itemValues.Single(static value => value.item?.type == ItemTypes.BirdCoin);
        Assert.Equal((float)coinValue.gemValue / coinValue.item!.min * 7, data.GetItemGemValue(new GachaGiftItem { type = ItemTypes.BirdCoin, count = 7 }), 5);
        Assert.Equal(10, data.GetItemGemValue(new GachaGiftItem { type = ItemTypes.PreGameBoosterPyrraVexelTemp, count = 15 }), 5);
        var dreams = QuestConfig.Read(BuiltInConfig.Current).eventConfig!.towerConfigs!.SelectMany(static dream => dream.floors!).SelectMany(static floor => floor.rewards!);
        Assert.All(dreams, line => Assert.Contains(data.m_itemValues, value => value.item?.type == line.type));
        Assert.Equal(1, data.GetLeagueRankData(-1).id);

        // Every text that the tables name is in the text table, and every goal has its picture.
        string texts = string.Concat(ContentFiles.Default.List("localization", ".xml").Select(ContentFiles.Default.ReadText));
        var names = data.m_preGameBoostersNames.Concat(data.m_preGameBoostersDescription).Concat(data.m_levelGiftNames[1..]).Concat(data.m_inventoryItemNames);
        Assert.DoesNotContain(names, name => !texts.Contains($"<text_id>{name}</text_id>"));
        var goals = typeof(GameData).GetFields().Where(field => field.Name.StartsWith("m_objective", StringComparison.Ordinal))
            .SelectMany(field => field.GetValue(data) as IEnumerable<string> ?? [(string)field.GetValue(data)!]);
        Assert.DoesNotContain(goals, name => !ContentFiles.Default.Exists($"art/{name}.svg"));
    }

    private sealed class LateFiles() : Lumet.Assets(GameStage.Session("", ""), false)
    {
        public readonly List<SuccessCallback> Loads = [];

        public override void Load(IReadOnlyList<string> assets, SuccessCallback onSuccess, ErrorCallback onError, ProgressCallback? onProgress = null) =>
            Loads.Add(onSuccess);
    }

    private sealed class LateConfiguration() : Lumet.AppConfiguration(GameStage.Session("", ""))
    {
        public readonly List<Action<string>> Fetches = [];

        public override void Fetch(Action<string> onSuccess, Action<ErrorCode, string> onError) => Fetches.Add(onSuccess);
    }
}
