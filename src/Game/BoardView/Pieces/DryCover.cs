using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>Shows that a matchable is dry and can't be matched.</summary>
public sealed class DryCover : Component
{
    public SceneObject? m_cover;

    /// <summary>Water has softened the piece.</summary>
    public void Soak()
    {
        m_cover?.SetActive(false);
        Get<TileObjectView>()?.OnWaterSplashes();
    }

    protected override void OnFirstRun() => m_cover?.SetActive(Get<TileObjectView>()?.TileObject is { IsDry: true });
}
