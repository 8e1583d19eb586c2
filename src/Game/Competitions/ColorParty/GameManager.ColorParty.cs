namespace Plumora.Game.App;

public sealed partial class GameManager
{
    public int CollectedColorPartyToken { get; private set; }

    public void AddColorPartyTokenAmount(int amount) => CollectedColorPartyToken += amount;

    public void ResetColorPartyTokenAmount() => CollectedColorPartyToken = 0;
}
