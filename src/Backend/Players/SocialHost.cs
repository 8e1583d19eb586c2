using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Players;

/// <summary>Names, pictures and other networks of a player.</summary>
internal sealed class SocialHost : FeatureHost
{
    private const string Facebook = "facebook", Apple = "apple";

    public override void AddCalls(CallBook calls)
    {
        calls.Add("/social/info", static (visit, call) => SetSeeds(visit, call.Body<RequestUpdateAvatar.Seeds>()));
        calls.Add("/social/statusfb", static (visit, _) => Connect(visit, Facebook));
        calls.Add("/social/status/apple", static (visit, _) => Connect(visit, Apple));
        calls.Add("/social/disconnect", static (visit, _) => Disconnect(visit, Facebook));
        calls.Add("/social/disconnect/apple", static (visit, _) => Disconnect(visit, Apple));
        calls.Add("/social/progress", static (visit, call) => FindProgress(visit, call.Text("id")));
    }

    public override void Tell(Visit visit, PlayerStatusResponse status) => status.rewardedNetworks = [.. visit.Own<Links>().rewarded];

    public override void BringBack(Visit visit, PlayerStatusResponse known) =>
        visit.Own<Links>().rewarded = [.. visit.Own<Links>().rewarded.Union(known.rewardedNetworks)];

    private static UpdateAvatardResponse SetSeeds(Visit visit, RequestUpdateAvatar.Seeds seeds)
    {
        (visit.File.nameSeed, visit.File.imageSeed) = (seeds.nameSeed, seeds.avatarSeed);
        return new UpdateAvatardResponse { id = visit.PlayerId };
    }

    private static FacebookConnectedResponse Connect(Visit visit, string network)
    {
        var links = visit.Own<Links>();
        if (!links.connected.Contains(network))
            links.connected.Add(network);
        if (links.rewarded.Contains(network))
            return new FacebookConnectedResponse();
        links.rewarded.Add(network);
        var gems = new GachaGiftItem
        {
            type = Inventory.ItemTypes.HardCoin, stringId = nameof(Inventory.ItemTypes.HardCoin), count = visit.Player.Config().fbConnectHardCoins,
        };
        return new FacebookConnectedResponse { giftItem = visit.Rewards.Grant(gems, network) };
    }

    private static FacebookDisconnectedResponse Disconnect(Visit visit, string network)
    {
        visit.Own<Links>().connected.Remove(network);
        return new FacebookDisconnectedResponse();
    }

    /// <summary>What somebody sees who may go on as another player. Who has never been here has what everybody begins with.</summary>
    private static FacebookProgressResponse FindProgress(Visit visit, string playerId)
    {
        var other = Players.Find(visit.Transaction, playerId);
        var gems = other?.Items.Find(static item => item.itemType == Inventory.ItemTypes.HardCoin);
        return new FacebookProgressResponse { level = other?.File.lastLevelIndex ?? 0, currency = gems?.count ?? visit.Player.Config().initialHardCoins };
    }

    private sealed class Links
    {
        public List<string> connected = [];
        public List<string> rewarded = [];
    }
}
