using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>Gives a level a few moves more or less, by how the player does.</summary>
public sealed partial class DynamicLevelMoveCountManager : SceneSingleton<DynamicLevelMoveCountManager, SingletonPolicyDontDestroy>
{
    public void SendLevelPassRate(int levelIndex, int attempts)
    {
    }
}
