using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed class SuperStreakTests
{
    [Fact]
    public void Operations_keep_their_form() => OperationForm.AssertAgreed("""
        OperationUpdateSuperStreakProgress SuperStreakProgress levelIndex
        """);
}
