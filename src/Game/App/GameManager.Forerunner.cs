using Plumora.Game.Player;

namespace Plumora.Game.App;

/// <summary>The way from level to level without an island, for as long as the level's own flow still takes it.</summary>
public sealed partial class GameManager
{
    public void StartNextLevel() => PlayLevel((m_currentLevelIndex + 1) % Math.Max(1, LevelsCount));

    public void StartLastLevel() => PlayLevel((GameProgress.Instance?.LastLevelIndex ?? 0) % Math.Max(1, LevelsCount));

    public void SaveLevelWon(int index)
    {
        if (GameProgress.Instance is { } progress && progress.LastLevelIndex <= index)
            progress.SetLastLevelIndex(index + 1);
    }
}
