using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed class GeneratorTests
{
    [Fact]
    public void Operations_keep_their_form() => OperationForm.AssertAgreed("""
        OperationUpdateGlintGeneratorStreak UpdateGlintGeneratorStreak levelIndex
        """);
}
