using Plumora.Board;
using Plumora.Game.App;

namespace Plumora.Game.Player;

/// <summary>The icons of a level's goals.</summary>
public sealed partial class GameData
{
    public string? ObjectiveEnemyIcon => GetObjectiveEnemyIconWithIndex(0);
    public string ObjectiveGrandhogIcon => m_objectiveGrandhogIcon;
    public string ObjectiveVacuumPigIcon => m_objectiveVacuumPigIcon;
    public string ObjectiveTruffleHogIcon => m_objectiveTruffleHogIcon;
    public string ObjectiveBombNestIcon => m_objectiveBombNestIcon;
    public string ObjectiveMudIcon => m_objectiveMudIcon;
    public string ObjectiveGrassIcon => m_objectiveGrassIcon;
    public string ObjectiveRescueIcon => m_objectiveRescueIcon;
    public string ObjectiveGooIcon => m_objectiveGooIcon;
    public string ObjectiveMushroomIcon => m_objectiveMushroomIcon;
    public string ObjectiveFlowerIcon => m_objectiveFlowerIcon;
    public string ObjectiveReinforcedCrateIcon => m_objectiveReinforcedCrateeIcon;
    public string ObjectiveHeroAllIcon => m_objectiveHeroAllIcon;
    public string ObjectiveColoredLavaIcon => m_objectiveColoredLavaIcon;
    public string ObjectiveLavaIcon => m_objectiveLavaIcon;
    public string ObjectiveGemblockMarbleAllIcon => m_objectiveGemblockMarbleAllIcon;
    public string ObjectiveIceIcon => m_objectiveIceIcon;
    public string ObjectiveBlockerIcon => m_objectiveBlockerIcon;

    public string? GetObjectiveEnemyIcon(TileObject.Type type) => type switch
    {
        TileObject.Type.Enemy1 => GetObjectiveEnemyIconWithIndex(0),
        TileObject.Type.Enemy2 => GetObjectiveEnemyIconWithIndex(1),
        TileObject.Type.Enemy3 => GetObjectiveEnemyIconWithIndex(5),
        TileObject.Type.Enemy4 => GetObjectiveEnemyIconWithIndex(3),
        TileObject.Type.Enemy5 => GetObjectiveEnemyIconWithIndex(2),
        TileObject.Type.Enemy10 => GetObjectiveEnemyIconWithIndex(6),
        TileObject.Type.Enemy12 => GetObjectiveEnemyIconWithIndex(7),
        TileObject.Type.EnemyWaterFrog => GetObjectiveEnemyIconWithIndex(8),
        TileObject.Type.EnemyTurtleCactus => GetObjectiveEnemyIconWithIndex(4),
        _ => null,
    };

    public string? GetObjectiveEnemyIconWithIndex(int index) => index >= 0 && index < m_objectiveEnemyIcons.Count ? m_objectiveEnemyIcons[index] : null;

    /// <summary>Quest levels show the colours in the dress of the season.</summary>
    public string? GetObjectiveMatchableIcon(TileObject.Type matchableType)
    {
        int position = (int)matchableType - 3;
        if (position is < 0 or > 7)
            Log.Error("GameData :: GetObjectiveMatchableIcon :: matchableType is not matchable " + matchableType);
        else if (IsThemeMatchable(matchableType) && GameConfig.ThemeMatchable_IsEnabled && LevelRoad.Current.IsThemed)
            return At(m_objectiveThemeMatchablesIcons, position);
        return At(m_objectiveMatchablesIcons, position);
    }

    public static bool IsThemeMatchable(TileObject.Type type) => (int)type is >= 3 and <= 7;

    public string? GetObjectiveGemblockMarbleIcon(TileObject.Type matchableType)
    {
        int position = (int)matchableType - 1050;
        if (position is < 0 or > 7)
            Log.Error("GameData :: GetObjectiveGemblockMarbleIcon :: matchableType is not GM " + matchableType);
        return At(m_objectiveGemblockMarbleIcons, position);
    }

    public string? GetObjectiveHeroIcon(TileObject.Type heroType) => At(m_objectiveHeroIcons, (int)heroType - 200);

    public string? GetObjectiveBlockerIcon(TileObject.Type objectiveType) => At(m_objectiveBlockerIcons, (int)objectiveType - 150);

    public string? GetObjectiveLavaIcon(TileObject.Type objectiveType) => At(m_objectiveLavaIcons, (int)objectiveType - 600);

    public string? GetObjectiveStaticIcon(TileObject.Type staticType)
    {
        if ((int)staticType is < 100 or > 112)
            Log.Error("GameData :: GetObjectiveStaticIcon :: staticType is not static " + staticType);
        return At(m_objectiveStaticIcons, GetStaticIconIndex(staticType));
    }

    public static int GetStaticIconIndex(TileObject.Type staticType) => (int)staticType switch
    {
        100 => 0,
        102 => 1,
        104 => 2,
        106 => 3,
        _ => 4,
    };

    /// <summary>Positions beyond a list give its nearest end.</summary>
    private static string? At(IReadOnlyList<string> list, int position) => list.Count == 0 ? null : list[Math.Clamp(position, 0, list.Count - 1)];
}
