using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed class PiggyBankTests
{
    [Fact]
    public void Operations_keep_their_form() => OperationForm.AssertAgreed("""
        OperationUpdatePiggyBankProgress UpdatePiggyBankProgress progress
        """);
}
