using Plumora.Board;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>How hard the game says that a level is.</summary>
public sealed partial class LevelDifficultyManager : SceneSingleton<LevelDifficultyManager, SingletonPolicyDontDestroy>
{
    public LevelDifficultyGroups GetCurrentLevelDifficulty(bool checkHatchlingDive) => LevelDifficultyGroups.Easy;
}
