using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed class DiveTests
{
    [Fact]
    public void Operations_keep_their_form() => OperationForm.AssertAgreed("""
        OperationUpdateDiveProgress UpdateDiveProgress diveLevelIndex
        OperationResetLastHatchlingLevelAttempts UpdateDiveLevelAttempt diveLastLevelAttempt
        """);
}
