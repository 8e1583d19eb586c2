namespace Plumora.Game.Level;

public sealed partial class LevelManager
{
    /// <summary>The generator event's meter is full.</summary>
    public void SpawnGlint(int count)
    {
        if (GameHUD.Instance is { } hud && m_gameLogic is { } rules)
            StartRoutine(hud.coSpawnGlint(rules, m_gridView, count));
    }
}
