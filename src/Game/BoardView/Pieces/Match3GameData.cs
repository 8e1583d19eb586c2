using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.BoardView;

public sealed record TileObjectViewInfo(TileObject.Type type, Template viewTemplate);

public sealed record GridTileViewInfo(GridTile.Type type, Template viewTemplate);

public sealed record GridTileSubTypeViewInfo(GridTile.SubType tileSubType, Template viewTemplate);

public sealed record TileObjectTypeFloatPair(TileObject.Type tileObjectType, float value);

public sealed record TileObjectTypeColorPair(TileObject.Type tileObjectType, Color color);

/// <summary>
/// Everything the board is drawn with. The templates of pieces are authored in Match3GameData.Pieces.cs, those of cells in
/// Match3GameData.Cells.cs; both are filled in when the catalogue is created.
/// </summary>
public sealed partial class Match3GameData : SceneSingleton<Match3GameData, SingletonPolicyBase>
{
    public List<TileObjectViewInfo> m_matchableTemplates = [];
    public List<TileObjectViewInfo> m_themeMatchableTemplates = [];
    public List<TileObjectViewInfo> m_staticTemplates = [];
    public List<TileObjectViewInfo> m_blockersTemplates = [];
    public List<TileObjectViewInfo> m_heroTemplates = [];
    public List<TileObjectViewInfo> m_enemyTemplates = [];
    public List<TileObjectViewInfo> m_bossTemplates = [];
    public List<TileObjectViewInfo> m_bigObjectsTemplates = [];
    public List<TileObjectViewInfo> m_otherTemplates = [];
    public List<TileObjectViewInfo> m_heroesLaunching = [];
    public List<TileObjectViewInfo> m_coloredLavaTemplates = [];
    public List<TileObjectViewInfo> m_gemblockMarbleTemplates = [];
    public List<TileObjectViewInfo> m_extraMovesTemplates = [];
    public List<TileObjectViewInfo> m_grassRollsTemplates = [];
    public List<GridTileViewInfo> m_miscTemplates = [];
    public List<GridTileViewInfo> m_waterTemplates = [];
    public List<GridTileViewInfo> m_mudTemplates = [];
    public List<GridTileViewInfo> m_grassTemplates = [];
    public List<GridTileSubTypeViewInfo> m_portalTemplates = [];
    public List<Sprite?> m_groundTileSprites = [];
    public List<Sprite?> m_tileHighlightSprites = [];
    public List<Sprite?> m_spawnerTileSprites = [];
    public List<Sprite?> m_themeSpawnerTileSprites = [];
    public Template? m_coloredLavaEnergyBallTemplate;

    public Template? GetTileObjectViewTemplate(TileObject.Type type) => throw new NotImplementedException();

    public Template? GetHeroLaunchingTemplate(TileObject.Type type) => throw new NotImplementedException();

    public Template? GetTileViewTemplate(GridTile.Type type) => throw new NotImplementedException();

    public Template? GetTileSubTypeViewTemplate(GridTile.SubType tileSubType) => throw new NotImplementedException();

    public Template? GetEnergyBallTemplate() => throw new NotImplementedException();

    public Sprite? GetGroundTileSprite(GroundLayer.GroundTileType groundTileType) => throw new NotImplementedException();

    public Sprite? GetTileHighlightSpriteByIndex(int index) => throw new NotImplementedException();

    public Sprite? GetTileHighlightSprite(TileObject.Type tileObjectType) => throw new NotImplementedException();

    public Sprite? GetSpawnerTileSprite(TileObject.Type type) => throw new NotImplementedException();

    protected override void OnCreate()
    {
        AddPieces();
        AddCells();
        base.OnCreate();
    }
}
