using Plumora.Backend.Players;
using Plumora.Game.Framework;
using srv;

namespace Plumora.Backend.Events;

/// <summary>Stands for the store: says that something was paid.</summary>
internal sealed class TillHost : FeatureHost
{
    public override void AddCalls(CallBook calls) => calls.Add("/test/paid", static (visit, call) =>
    {
        foreach (var host in Features.MakeAll<FeatureHost>())
            host.GrantProduct(visit, call.Text("product"));
        return new PlayerStatusResponse();
    });

    public static void Pay(Caller game, string product) => game.Merge(game.Ask<PlayerStatusResponse>("/test/paid?product=" + product, game.Payload()));
}
