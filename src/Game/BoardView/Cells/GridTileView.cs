using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>One cell of the board: its ground, its light under the finger, and what a spawner shows.</summary>
public sealed class GridTileView : Component
{
    public Picture? m_highlight;
    public SceneObject? m_objectiveHighlight;
    public Template? m_particlesOnDestroy;
    public string m_audioEventOnDestroy = "";
    public List<Sprite> m_sprites = [];
    public Template? m_waterRipples;
    public Template? m_particlesWaterVortex;
    public Sprite? m_spriteWaterNoBorder;
    public Sprite? m_spriteWaterNoBorderLeftTop;
    public Sprite? m_spriteWaterNoBorderLeftBottom;
    public Sprite? m_spriteWaterNoBorderRightTop;
    public Sprite? m_spriteWaterNoBorderRightBottom;
    public Sprite? m_spriteWaterSingle;
    public Sprite? m_spriteWaterOnlyLeftBorder;
    public Sprite? m_spriteWaterOnlyRightBorder;
    public Sprite? m_spriteWaterOnlyTopBorder;
    public Sprite? m_spriteWaterOnlyBottomBorder;
    public Sprite? m_spriteWaterOnlyLeftBottomBorder;
    public Sprite? m_spriteWaterOnlyLeftTopBorder;
    public Sprite? m_spriteWaterOnlyRightBottomBorder;
    public Sprite? m_spriteWaterOnlyRightTopBorder;
    public Sprite? m_spriteWaterVertical;
    public Sprite? m_spriteWaterHorizontal;
    public Sprite? m_spriteWaterCornerTopLeft;
    public Sprite? m_spriteWaterCornerTopRight;
    public Sprite? m_spriteWaterCornerDownLeft;
    public Sprite? m_spriteWaterCornerDownRight;
    public Sprite? m_spriteWaterDeadEndLeft;
    public Sprite? m_spriteWaterDeadEndRight;
    public Sprite? m_spriteWaterDeadEndTop;
    public Sprite? m_spriteWaterDeadEndBottom;
    public Template? m_flyingLevelGoal;
    public SceneObject? m_icons1;
    public Picture[] m_spawnerIcons1 = [];
    public Animator? m_animator;
    public SceneObject? m_spawnerRoot;
    public SceneObject? m_floatingWave;
    public SceneObject? m_clearAllSprite;

    /// <summary>Set by the creator before the view first runs.</summary>
    public IGridTile? Tile { get; set; }

    public Picture? SpriteMain { get; private set; }

    public void SetHighlight(bool isOn, TileObject.Type type, bool isWholeStack, int highlightedIndex) => throw new NotImplementedException();
    public void SetObjectiveHighlight(bool status) => throw new NotImplementedException();
    public void SpawnParticlesOnDestroy() => throw new NotImplementedException();
    public void SpawnFlyingLevelGoal(SceneObject target, Action? onComplete) => throw new NotImplementedException();
    public void SpawnerCreatedTileObject() => throw new NotImplementedException();
    public void UpdateSpawnerTileObjectGraphics() => throw new NotImplementedException();
}
