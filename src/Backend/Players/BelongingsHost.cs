using Plumora.Game.Player;
using srv;

namespace Plumora.Backend.Players;

/// <summary>The plain exchange, and the testers' way back to the beginning.</summary>
internal sealed class BelongingsHost : FeatureHost
{
    public override void AddCalls(CallBook calls)
    {
        calls.AddExchange("/inventory/apply");
        calls.Add("/players/reset", static (visit, call) => Reset(visit, call.Text("id")), onlyWithCheats: true);
        calls.Add("/dev/unlimited", static (visit, call) => SetUnlimited(visit, call.Body<RequestPlayerStatus.RequestData>()), onlyWithCheats: true);
    }

    private static PlayerResetResponse Reset(Visit visit, string playerId)
    {
        if (playerId != visit.PlayerId)
            throw new RefusedCallException("Only the own player can be reset");
        visit.Reset();
        return new PlayerResetResponse();
    }

    /// <summary>Otherwise the later end counts, and a tester could never shorten what runs.</summary>
    private static PlayerStatusResponse SetUnlimited(Visit visit, RequestPlayerStatus.RequestData wanted)
    {
        visit.File.unlimitedLivesEnd = wanted.unlimitedLivesEnd;
        foreach (var sent in wanted.unlimitedItems.Where(static sent => Rewards.IsUnlimitedBooster(sent.itemType)))
            Rewards.FindWindow(visit.File, sent.itemType).end = sent.end;
        return new PlayerStatusResponse();
    }
}
