using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed class RaidTests
{
    [Fact]
    public void Operations_keep_their_form() => OperationForm.AssertAgreed("""
        OperationUpdateRaidProgress UpdateRaidProgress isRepeatRoad,levelIndex
        OperationUpdateRaidToken UpdateRaidToken tokenAmount
        """);
}
