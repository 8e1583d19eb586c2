using Plumora.Game.Framework;

namespace Plumora.Game.App;

public sealed partial class GameManager
{
    public int CollectedToken { get; private set; }

    public void AddTokenAmount(int amount) => SetTokenAmount(CollectedToken + amount);

    public void ResetTokenAmount() => SetTokenAmount(0);

    private void SetTokenAmount(int amount)
    {
        CollectedToken = amount;
        EventManager.SendEvent(new TokenCollectedEvent { currentTokenAmount = amount });
    }
}
