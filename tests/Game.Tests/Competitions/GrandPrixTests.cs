using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

public sealed class GrandPrixTests
{
    [Fact]
    public void Operations_keep_their_form() => OperationForm.AssertAgreed("""
        OperationUpdateGrandPrixPoint UpdateGrandPrixPoint point
        """);
}
