using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.Player;

public sealed class ServerConfigTests : IDisposable
{
    private const string Sound = """
        {"leaderboards": [{"id": "a", "limit": 100, "prizeTiers": [{"rank": 1, "prizes": [{"type": "HardCoin", "count": 5}]}, {"rank": 4, "prizes": [{"type": "BirdCoin", "count": 5}]}]},
                          {"id": "b", "limit": 2, "prizeTiers": [{"rank": 1, "prizes": [{"type": "Decoration", "stringId": "d", "count": 1}]}]}],
         "seasonLeague": {"limit": 30, "prizeTiers": [
           {"league": 0, "demotedHighestRank": -1, "tiers": [{"rank": 1, "prizes": [{"type": "HardCoin", "count": 1}]}]},
           {"league": 1, "tiers": [{"rank": 1, "prizes": [{"type": "HardCoin", "count": 1}]}, {"rank": 3, "prizes": [{"type": "HardCoin", "count": 1}]}]},
           {"league": 2, "promotedLowestRank": -1, "tiers": [{"rank": 1, "prizes": [{"type": "HardCoin", "count": 1}]}]}]},
         "superStreakLeague": {"buckets": [{}, {}, {}, {}]}}
        """;

    private readonly World m_world = new();

    public void Dispose() => m_world.Dispose();

    [Theory]
    [InlineData("", "1", "")]
    [InlineData("leaderboards/0/limit", "101", "Invalid leaderboard limit found! Must be between 2 and 100")]
    [InlineData("leaderboards/1/limit", "1", "Invalid leaderboard limit found! Must be between 2 and 100")]
    [InlineData("leaderboards/1/id", "\"a\"", "Invalid leaderboard id - id must be set and unique")]
    [InlineData("superStreakLeague/buckets", "[{}]", "Invalid super streak league buckets count! Must set count = 4")]
    [InlineData("leaderboards/1/prizeTiers", "[]", "No leaderboard prize tiers found on leaderboard: b")]
    [InlineData("leaderboards/0/prizeTiers/0/rank", "2", "First prize tier not for rank 1 on leaderboard: a")]
    [InlineData("leaderboards/0/prizeTiers/1/rank", "1", "prize tier ranks in wrong order on leaderboard: a")]
    [InlineData("leaderboards/0/prizeTiers/1/prizes", "[]", "prize tier 1 has no prizes on leaderboard: a")]
    [InlineData("leaderboards/0/prizeTiers/1/prizes/0/type", "\"Life\"", "prize tier 1 contains invalid prize type or count on leaderboard: a")]
    [InlineData("leaderboards/1/prizeTiers/0/prizes/0/stringId", "null", "prize tier 0 has no stringId for decoration prize on leaderboard: b")]
    [InlineData("seasonLeague/prizeTiers/1/demotedHighestRank", "-1", "Season league is invalid :: promoted or demoted ranks misfconfigured")]
    [InlineData("seasonLeague/prizeTiers/1/tiers/1/rank", "31", "Season league is invalid :: invalid rank in league 1, rank 31")]
    [InlineData("seasonLeague/prizeTiers/1/tiers/1/rank", "1", "Season league is invalid :: prize ranks are not in correct order, league 1, ranks 1 -> 1")]
    [InlineData("seasonLeague/prizeTiers/0/tiers/0/prizes/0/count", "0", "Season league is invalid :: prize's count is less or equal to zero, league 0, tier rank 1")]
    [InlineData("seasonLeague/prizeTiers/1/league", "2", "Season league is invalid :: leagues have duplicate ids")]
    [InlineData("seasonLeague/prizeTiers/0/demotedHighestRank", "9", "Season league is invalid :: demote rank in first league is wrong")]
    [InlineData("seasonLeague/prizeTiers/2/promotedLowestRank", "3", "Season league is invalid :: promote rank is last league is wrong")]
    [InlineData("seasonLeague/prizeTiers/2/tiers", "[]", "Season league is invalid :: no tiers for league 2")]
    [InlineData("seasonLeague/prizeTiers/2/tiers/0/prizes", "[]", "Season league is invalid :: no gifts for league 2 for tier 1")]
    public void Each_fault_has_its_message(string path, string value, string message)
    {
        var data = JsonNode.Parse(Sound)!;
        string[] steps = path.Split('/');
        var at = steps[..^1].Aggregate(data, (node, step) => int.TryParse(step, out int index) ? node[index]! : node[step]!);
        at[steps[^1]] = JsonNode.Parse(value);
        var config = new SceneObject("ServerConfig").Add<ServerConfig>();
        config.SetJsonData(data.ToJsonString());
        var result = config.Validate();
        Assert.Equal((message.Length == 0, message), (result.isValid, result.message));
    }

    /// <summary>A misspelt member would leave an event without its numbers.</summary>
    [Fact]
    public void The_built_in_configuration_holds_only_members_that_somebody_reads()
    {
        var strict = new JsonSerializerOptions(Records.Plain) { UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow };
        var config = new BuiltInConfig(ContentFiles.Default);
        (string Record, Type Type)[] records =
        [
            ("questConfig", typeof(QuestConfig.Data)), ("serverConfig", typeof(ServerConfig.Data)),
            ("gameConfig", typeof(GameConfig.ConfigData)), ("masterConfig", typeof(GameConfig.MasterConfigurationData)),
            ("shopConfig", typeof(ShopConfig.ShopData)), ("shopOrderConfig", typeof(ShopOrderConfig.ShopOrderData)), ("offerConfig", typeof(OfferConfig.OfferData[])),
            ("giftConfig", typeof(GiftConfig.Data)), ("islandData", typeof(HatchlingCatalogue)),
        ];
        Assert.All(records, entry => Assert.NotNull(JsonSerializer.Deserialize(config.Read(entry.Record), entry.Type, strict)));
        Assert.DoesNotContain(JsonNode.Parse(config.Read("gameData"))!.AsObject(), entry => typeof(GameData).GetField(entry.Key) == null);
    }

    [Fact]
    public void The_built_in_boards_and_leagues_have_no_fault()
    {
        var config = new SceneObject("ServerConfig").Add<ServerConfig>();
        config.LoadFromData(new BuiltInConfig(ContentFiles.Default).Read("serverConfig"));
        Assert.NotEmpty(config.EditorData.seasonLeague!.prizeTiers!);
        Assert.Equal("", config.Validate().message);
    }

    [Fact]
    public void Level_pools_lead_the_list_of_levels()
    {
        var config = new SceneObject("QuestConfig").Add<QuestConfig>();
        config.SetJsonData("""{"levelPools": [{"name": "A", "levels": ["x", "c"]}, {"name": "B", "levels": ["b", "c"]}]}""");
        Assert.Equal(["B", "A", "b", "c", "x"], JsonSerializer.Deserialize<string[]>(config.GetLevelPoolsDefinitionsJson())!);
    }
}
