using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

/// <summary>The campaign between two seasons.</summary>
public sealed partial class OffSeason : SceneSingleton<OffSeason, SingletonPolicyDontDestroy>
{
    public static void SetOffSeasonStarted(string groupId) { }
}
