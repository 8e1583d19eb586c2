using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed class DreamTests
{
    [Fact]
    public void Operations_keep_their_form() => OperationForm.AssertAgreed("""
        OperationContinueDream AdvanceTowerFortune towerAdsWatched,towerOutcome,towerSessionId
        """);
}
