using Plumora.Engine;

namespace Plumora.Game.Island;

/// <summary>Lets coins fly to their counter after a level.</summary>
public sealed partial class PlayButtonFlyingCoins : Component
{
    public void Play(int score)
    {
    }
}
