using Plumora.Game.Framework;

namespace Plumora.Game.Quests;

/// <summary>The season's great chest, as it stands in the room.</summary>
public sealed partial class SeasonGoalChestInRoom : SceneSingleton<SeasonGoalChestInRoom, SingletonPolicyBase>
{
    public void SetVisualProgress(int current, int maximum) { }

    public void PlayDisappearAnimationAndDestroy() => Object.Remove();
}
