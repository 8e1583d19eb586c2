using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed class BattlePassTests
{
    [Fact]
    public void Operations_keep_their_form() => OperationForm.AssertAgreed("""
        OperationUpdateBattlePassProgress UpdateBattlePassProgress
        """);
}
