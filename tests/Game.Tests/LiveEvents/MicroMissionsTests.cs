using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed class MicroMissionsTests
{
    [Fact]
    public void Operations_keep_their_form() => OperationForm.AssertAgreed("""
        OperationUpdateMicroMissionProgress UpdateMicroMissionProgress count,microMissionIndex
        """);
}
