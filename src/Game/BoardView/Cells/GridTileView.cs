/*
 * Shows one cell and passes its highlight on to the pieces that lie there. OnCreate fetches the
 * main picture, and OnFirstRun then dresses it by tile type: mud by its health, water by its
 * neighbours, a spawner by its next piece. Tile must therefore be set between the two.
 * Highlighting by piece type goes through RefreshHighlight for the look and NotifyTileObject for
 * the pieces, while highlighting by colour touches the light alone.
 */
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>One cell of the board: its ground, its light under the finger, and what a spawner shows.</summary>
public sealed partial class GridTileView : Component
{
    /// <summary>
    /// Index of the highlight sprite that the colour overload of SetHighlight tints.
    /// </summary>
    private const int PlainHighlight = 4;

    public Picture? m_highlight;
    public SceneObject? m_objectiveHighlight;
    public Template? m_particlesOnDestroy;
    public string m_audioEventOnDestroy = "";
    public List<Sprite> m_sprites = [];
    public Template? m_flyingLevelGoal;
    public SceneObject? m_floatingWave;
    public SceneObject? m_clearAllSprite;

    /// <summary>Set by the creator before the view first runs.</summary>
    public IGridTile? Tile { get; set; }

    public Picture? SpriteMain { get; private set; }
    public SceneObject? FloatingWave => m_floatingWave;

    /// <summary>Lights the cell up, or puts the light out, and tells the pieces on it: one layer, or all of them.</summary>
    public void SetHighlight(bool isOn, TileObject.Type type, bool isWholeStack, int highlightedIndex)
    {
        // Such cells neither light up nor tell their pieces anything.
        if (Tile is not { } tile || tile.TileType is GridTile.Type.Inactive or GridTile.Type.PassThrough || IsSpawner)
            return;
        // The look is settled before the light is shown, and also when it is already on, so that a
        // change of piece type still reaches it.
        RefreshHighlight(isOn, type);
        if (isWholeStack)
        {
            int count = LevelManager.Instance?.Grid?.GetTileObjectCount(tile.X, tile.Y) ?? 0;
            for (int z = 0; z < count; z++)
                NotifyTileObject(isOn, z, type);
        }
        else
        {
            // A negative index means the lowest layer here: -1 becomes 0.
            NotifyTileObject(isOn, Math.Max(0, highlightedIndex), type);
        }

        // Switching on for Empty keeps a dark light dark, since the second condition turns the
        // value back to false. The pieces have been told all the same.
        if (m_highlight != null && m_highlight.Object.ActiveSelf != isOn)
            m_highlight.Object.SetActive(isOn && type != TileObject.Type.Empty);
    }

    /// <summary>
    /// Ignores the tile type and tells no pieces.
    /// </summary>
    public void SetHighlight(bool isOn, Color color)
    {
        if (m_highlight == null)
            return;
        m_highlight.Object.SetActive(isOn);
        if (!isOn)
            return;
        m_highlight.Sprite = Match3GameData.Instance?.GetTileHighlightSpriteByIndex(PlainHighlight);
        m_highlight.Color = color;
    }

    public void SetObjectiveHighlight(bool status) => m_objectiveHighlight?.SetActive(status);

    /// <summary>The ground of this cell gives way to another.</summary>
    public void SpawnParticlesOnDestroy()
    {
        AudioWrapper.Instance.PostEvent(m_audioEventOnDestroy);
        m_particlesOnDestroy.CopyAt(Transform.Position);
    }

    public void SpawnFlyingLevelGoal(SceneObject target, Action? onComplete)
    {
        // Without a template there is no flight to wait for, so the callback runs at once and
        // whatever depends on it can go on.
        if (m_flyingLevelGoal == null)
        {
            onComplete?.Invoke();
            return;
        }

        var goal = m_flyingLevelGoal.Copy<FlyingLevelGoal>();
        goal.Transform.Position = Transform.Position;
        goal.SetTarget(target, onComplete);
    }

    protected override void OnCreate() => SpriteMain = Get<Picture>();

    protected override void OnFirstRun()
    {
        if (Tile is not { } tile)
            return;
        // Health counts from 1 and sprites from 0. With two sprites, health 2 shows sprite 1;
        // health 3 is held at 1 and health 0 at 0.
        if (GridTile.IsMud(tile.TileType) && SpriteMain != null && m_sprites.Count > 0)
            SpriteMain.Sprite = m_sprites[Math.Clamp(tile.Health - 1, 0, m_sprites.Count - 1)];
        // A vortex gets its particles here and then the same shore treatment as other water below.
        if (GridTile.IsWaterVortex(tile.TileType))
            SpawnWaterVortex();
        if (GridTile.IsWaterOrWaterVortex(tile.TileType))
            UpdateWaterSprite();
        InitSpawnerTile();
    }

    /// <summary>Mud is too dark for a tinted frame: there the light pulses in the colour of the piece.</summary>
    private void RefreshHighlight(bool isOn, TileObject.Type type)
    {
        // Tile is not checked again below: SetHighlight has returned already if it is null.
        if (m_highlight == null)
            return;
        if (!GridTile.IsMud(Tile!.TileType))
        {
            // Nothing to undo on switching off, as SetHighlight hides the whole light.
            if (isOn)
                m_highlight.Sprite = Match3GameData.Instance?.GetTileHighlightSprite(type);
        }
        else if (isOn)
        {
            TweenColorIn(m_highlight, LevelManager.Instance?.m_gridView.HighlightColor(type) ?? Color.White);
        }
        else
        {
            m_highlight.Object.StopTweens();
        }
    }

    private static void TweenColorIn(Picture light, Color color)
    {
        var stage = LevelManager.Instance?.m_gridView;
        float least = stage?.m_highlightMinAlpha ?? 0;
        // An earlier pulse must end first, or two would write the opacity of the same light.
        light.Object.StopTweens();
        // Starts at the lowest alpha, where the tween begins too, so the first frame does not
        // jump.
        light.Color = color.WithAlpha(least);
        light.World.Tweens.Value(light.Object, least, stage?.m_highlightMaxAlpha ?? 1, stage?.m_highlightFlickeringTime ?? 0.8f,
            alpha => light.Opacity = alpha).SetLoops(0);
    }

    private void NotifyTileObject(bool isOn, int z, TileObject.Type heroType)
    {
        // A layer without a view, or a missing level, is passed over silently.
        var level = LevelManager.Instance;
        if (level?.m_gridView.GetTileObjectView(level.Grid?.GetTileObject(Tile!.X, Tile.Y, z)) is not { } view)
            return;
        if (isOn)
            view.OnTileHighlighted(heroType);
        else
            view.OnTileUnhighlighted();
    }
}
