using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

public sealed class ColorPartyTests
{
    [Fact]
    public void Operations_keep_their_form() => OperationForm.AssertAgreed("""
        OperationUpdateColorPartyProgress UpdateColorPartyProgress point
        """);
}
