using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>Fades its piece or cell down while a tutorial points elsewhere.</summary>
public sealed class TutorialHighlighter : Component
{
    private readonly List<Picture> m_spritesToDim = [];
    private TileObjectView? m_tileObjectView;
    private GridTileView? m_gridTileView;
    private bool m_isDimmedByTutorial;
    private bool m_isDimmingInProgress;

    public float m_matchablesTutorialAlpha = 0.1f;
    public float m_tileAlpha = 0.3f;

    public float MatchableAlpha => m_matchablesTutorialAlpha;

    private static bool IsTutorialActive => LevelManager.Instance is { m_tutorial: not null, IsPlayerMoveState: true };

    public bool IsDimmedOnStart() => m_isDimmedByTutorial = IsDimmedByTutorial();

    public bool IsDimmedByTutorial()
    {
        if (!IsTutorialActive)
            return false;
        var tutorial = LevelManager.Instance!.m_tutorial!;
        if (m_tileObjectView?.TileObject is { IsDisposed: false, IsMatchable: true } piece)
            return !tutorial.IsHighlightedByTutorial(new IntVec2(piece.TileX, piece.TileY));
        return m_gridTileView?.Tile is { TileType: not GridTile.Type.Inactive } tile
            && !tutorial.IsHighlightedByTutorial(new IntVec2(tile.X, tile.Y));
    }

    protected override void OnCreate()
    {
        m_tileObjectView = Get<TileObjectView>();
        m_gridTileView = Get<GridTileView>();
        if (m_tileObjectView is { } piece)
        {
            Dims(piece.SpriteMain);
            Dims(piece.SpriteGoo);
            Dims(piece.SpriteShadow);
        }

        Dims(m_gridTileView?.SpriteMain);
    }

    protected override void Tick()
    {
        if (m_isDimmingInProgress || m_tileObjectView is { TileObject: null or { IsDisposed: true } })
            return;
        bool isDimmed = IsDimmedByTutorial();
        if (isDimmed != m_isDimmedByTutorial)
            Dim(isDimmed);
    }

    /// <summary>Apart from the tick, which would otherwise leave a closure for every piece and cell in every frame.</summary>
    private void Dim(bool isDimmed)
    {
        m_isDimmingInProgress = true;
        float low = m_tileObjectView != null ? m_matchablesTutorialAlpha : m_tileAlpha;
        TweenSpriteOpacity(isDimmed ? 1 : low, isDimmed ? low : 1, () =>
        {
            m_isDimmedByTutorial = isDimmed;
            m_isDimmingInProgress = false;
        });
    }

    private void Dims(Picture? picture)
    {
        if (picture != null)
            m_spritesToDim.Add(picture);
    }

    private void TweenSpriteOpacity(float from, float to, Action onComplete)
    {
        float seconds = 1 / LevelManager.Instance!.m_gridView.m_cascadingInitialSpeed;
        World.Tweens.Value(Object, from, to, seconds, opacity =>
        {
            foreach (var picture in m_spritesToDim)
                picture.Color = Color.White.WithAlpha(opacity);
        }).OnComplete(onComplete);
    }
}
