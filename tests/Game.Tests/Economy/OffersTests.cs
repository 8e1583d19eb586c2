using Plumora.Game.Player;

namespace Plumora.Game.Economy;

public sealed class OffersTests
{
    [Fact]
    public void Operations_keep_their_form() => OperationForm.AssertAgreed("""
        OperationStepUpOfferProgress StepUpOfferProgress levelIndex,stepUpOfferId
        """);
}
