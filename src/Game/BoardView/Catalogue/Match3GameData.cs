/*
 * Holds the board's templates and sprites and answers lookups by kind. On creation the Add methods
 * fill the public lists, and BuildMaps then flattens most of them into dictionaries, which the
 * template getters read. Sprites stay in lists and are found by position, so their getters depend
 * on the order of filling. Festival looks live in a separate map and sprite list, and the choice
 * between them and the normal ones is made at each lookup. A template missing from a map is logged
 * and returned as null.
 */
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.BoardView;

public sealed record TileObjectViewInfo(TileObject.Type type, Template viewTemplate);

public sealed record GridTileViewInfo(GridTile.Type type, Template viewTemplate);

public sealed record GridTileSubTypeViewInfo(GridTile.SubType tileSubType, Template viewTemplate);

public sealed record TileObjectTypeFloatPair(TileObject.Type tileObjectType, float value);

public sealed record TileObjectTypeColorPair(TileObject.Type tileObjectType, Color color);

/// <summary>
/// Everything the board is drawn with, found by the kind of a piece or cell. The other files of this class author the
/// templates, all of which are listed when the catalogue is created.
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

    /// <summary>
    /// Empty until BuildMaps has run, so a template asked for earlier is reported as missing. A
    /// later change to the lists doesn't reach the maps.
    /// </summary>
    private Dictionary<TileObject.Type, Template> m_tileObjectViewTemplatesMap = [];
    private Dictionary<GridTile.Type, Template> m_tileViewTemplatesMap = [];
    private Dictionary<GridTile.SubType, Template> m_tileSubTypeViewTemplatesMap = [];
    private Dictionary<TileObject.Type, Template> m_themeTileObjectViewTemplatesMap = [];

    /// <summary>
    /// Worked out anew at each call, so the look follows the current level without rebuilding the
    /// maps. With the setting off, the level is not asked.
    /// </summary>
    private static bool IsThemed => GameConfig.ThemeMatchable_IsEnabled && LevelRoad.Current.IsThemed;

    /// <summary>
    /// Covers five of the eight matchables, those with a festival picture. Matchable6 to Matchable8
    /// keep their normal look on a themed level.
    /// </summary>
    public static bool IsThemeMatchable(TileObject.Type type) => type is >= TileObject.Type.Matchable1 and <= TileObject.Type.Matchable5;

    public static bool IsThemeMatchableForSpawnerAnim(TileObject.Type type) =>
        IsThemeMatchable(type) || type is >= TileObject.Type.MatchableInIce1 and <= TileObject.Type.MatchableInIce5;

    /// <summary>Matchables in goo, in ice or dry share the template of their colour.</summary>
    public Template? GetTileObjectViewTemplate(TileObject.Type type)
    {
        // Converted first, so that the theme check and the lookup both see the plain colour. Done
        // later, an iced piece would miss its festival template.
        type = TileObjectFactory.ConvertTileObjectType(type);
        bool isThemed = IsThemeMatchable(type) && IsThemed;
        var templates = isThemed ? m_themeTileObjectViewTemplatesMap : m_tileObjectViewTemplatesMap;
        if (templates.TryGetValue(type, out var template))
            return template;
        Log.Error($"GameData :: GetTileObjectViewTemplate :: {(isThemed ? "themed " : "")}template of {type} is missing");
        return null;
    }

    /// <summary>
    /// Searches its own list, which BuildMaps leaves out of the maps. An unlisted type gives null
    /// without an error in the log.
    /// </summary>
    public Template? GetHeroLaunchingTemplate(TileObject.Type type) => m_heroesLaunching.Find(info => info.type == type)?.viewTemplate;

    public Template? GetTileViewTemplate(GridTile.Type type)
    {
        if (m_tileViewTemplatesMap.TryGetValue(type, out var template))
            return template;
        Log.Error($"GameData :: GetTileViewTemplate :: template of {type} is missing");
        return null;
    }

    public Template? GetTileSubTypeViewTemplate(GridTile.SubType tileSubType)
    {
        if (m_tileSubTypeViewTemplatesMap.TryGetValue(tileSubType, out var template))
            return template;
        Log.Error($"GameData :: GetTileSubTypeViewTemplate :: template of {tileSubType} is missing");
        return null;
    }

    public Template? GetEnergyBallTemplate() => m_coloredLavaEnergyBallTemplate;

    /// <summary>
    /// The enum value counts from 1: value 1 reads entry 0. A value of 0, or one beyond the list,
    /// throws.
    /// </summary>
    public Sprite? GetGroundTileSprite(GroundLayer.GroundTileType groundTileType) => m_groundTileSprites[(int)groundTileType - 1];

    /// <summary>
    /// An index out of range falls back to the first highlight, so with five sprites both -1 and 7
    /// give entry 0. The list must hold at least one sprite.
    /// </summary>
    public Sprite? GetTileHighlightSpriteByIndex(int index) =>
        m_tileHighlightSprites[index >= 0 && index < m_tileHighlightSprites.Count ? index : 0];

    public Sprite? GetTileHighlightSprite(TileObject.Type tileObjectType) => GetTileHighlightSpriteByIndex(tileObjectType switch
    {
        >= TileObject.Type.Matchable1 and <= TileObject.Type.Matchable8 or TileObject.Type.HeroHuge1 => 3,
        TileObject.Type.Hero2 => 1,
        TileObject.Type.Hero3 => 2,
        TileObject.Type.Hero4 => 4,
        _ => 0,
    });

    /// <summary>
    /// Unlike the template lookup, this one doesn't convert the type, because iced matchables have
    /// icons of their own. Kinds without an icon give null and log nothing.
    /// </summary>
    public Sprite? GetSpawnerTileSprite(TileObject.Type type)
    {
        if (IsThemeMatchableForSpawnerAnim(type) && IsThemed)
        {
            // Plain icons come first, then iced ones after a step of 5: MatchableInIce3 gives 2 +
            // 5 = 7.
            return m_themeSpawnerTileSprites[IsThemeMatchable(type)
                ? type - TileObject.Type.Matchable1
                : type - TileObject.Type.MatchableInIce1 + 5];
        }

        // The offsets are the positions in which AddSpawnerIcons adds its icons. Blocker2 gives 1
        // + 8 = 9, which is coconut_2, and MatchableInIce3 gives 2 + 15 = 17. Change both methods
        // together.
        int index = type switch
        {
            >= TileObject.Type.Matchable1 and <= TileObject.Type.Matchable8 => type - TileObject.Type.Matchable1,
            >= TileObject.Type.Blocker1 and <= TileObject.Type.Blocker4 => type - TileObject.Type.Blocker1 + 8,
            TileObject.Type.Lava => 12,
            TileObject.Type.LavaGoo => 13,
            TileObject.Type.FishBasket => 14,
            >= TileObject.Type.MatchableInIce1 and <= TileObject.Type.MatchableInIce8 => type - TileObject.Type.MatchableInIce1 + 15,
            TileObject.Type.Fish => 23,
            >= TileObject.Type.GemblockMarble1 and <= TileObject.Type.GemblockMarble8 => type - TileObject.Type.GemblockMarble1 + 24,
            >= TileObject.Type.ExtraMoves1 and <= TileObject.Type.ExtraMoves5 => type - TileObject.Type.ExtraMoves1 + 32,
            _ => -1,
        };
        return index < 0 ? null : m_spawnerTileSprites[index];
    }

    /// <summary>
    /// The lists have to be full before the maps are built from them. The base runs last, and isn't
    /// reached if BuildMaps throws.
    /// </summary>
    protected override void OnCreate()
    {
        AddPieces();
        AddCells();
        BuildMaps();
        base.OnCreate();
    }

    /// <summary>A kind that is listed twice is an error of the author, and stops here.</summary>
    private void BuildMaps()
    {
        // A new list of piece templates must be named here, or its kinds will be reported as
        // missing. The festival list stays out because it repeats the types of
        // m_matchableTemplates.
        List<TileObjectViewInfo>[] pieces =
        [
            m_matchableTemplates, m_staticTemplates, m_heroTemplates, m_enemyTemplates, m_bossTemplates, m_bigObjectsTemplates,
            m_coloredLavaTemplates, m_otherTemplates, m_blockersTemplates, m_gemblockMarbleTemplates, m_extraMovesTemplates,
            m_grassRollsTemplates,
        ];
        List<GridTileViewInfo>[] cells = [m_miscTemplates, m_waterTemplates, m_mudTemplates, m_grassTemplates];
        // ToDictionary throws on a repeated key, even when the two entries come from different
        // lists, which is how a kind listed twice is caught.
        m_tileObjectViewTemplatesMap = pieces.SelectMany(static infos => infos).ToDictionary(static info => info.type, static info => info.viewTemplate);
        m_tileViewTemplatesMap = cells.SelectMany(static infos => infos).ToDictionary(static info => info.type, static info => info.viewTemplate);
        m_tileSubTypeViewTemplatesMap = m_portalTemplates.ToDictionary(static info => info.tileSubType, static info => info.viewTemplate);
        m_themeTileObjectViewTemplatesMap = m_themeMatchableTemplates.ToDictionary(static info => info.type, static info => info.viewTemplate);
    }
}
