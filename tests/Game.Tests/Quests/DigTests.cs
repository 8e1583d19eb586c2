using Plumora.Game.Player;

namespace Plumora.Game.Quests;

public sealed class DigTests
{
    [Fact]
    public void Operations_keep_their_form() => OperationForm.AssertAgreed("""
        OperationDig Dig cellDig,questId
        """);
}
