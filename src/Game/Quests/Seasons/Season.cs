using Plumora.Game.Framework;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Quests;

/// <summary>The season that runs now.</summary>
public sealed partial class Season : SceneSingleton<Season, SingletonPolicyDontDestroy>
{
    /// <summary>Rewarded in its scene; the island has yet to show it.</summary>
    public static CompleteLevelsQuest? s_completedSeasonQuest { get; set; }

    /// <summary>The player owns the decoration, but hasn't been shown that yet.</summary>
    public static bool IsDecoItemInInventoryPending(string decoItemId) => UserPrefs.Instance?.GetInt("KeyDecorationItem_" + decoItemId) == 1;

    public static void SetSeasonStarted(string groupId) { }

    public static void CheckIfDecorationGiftIsPending(GachaGiftItem[] rewards) { }

    public void ResetCompletedSeasonQuest() { }

    public void GoToSeasonAndOpenInfo() { }
}
