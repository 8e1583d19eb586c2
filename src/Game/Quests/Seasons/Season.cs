using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Quests;

/// <summary>The season that runs now.</summary>
public sealed partial class Season : SceneSingleton<Season, SingletonPolicyDontDestroy>
{
    /// <summary>The player owns the decoration, but hasn't been shown that yet.</summary>
    public static bool IsDecoItemInInventoryPending(string decoItemId) => UserPrefs.Instance?.GetInt("KeyDecorationItem_" + decoItemId) == 1;

    public void GoToSeasonAndOpenInfo() { }
}
