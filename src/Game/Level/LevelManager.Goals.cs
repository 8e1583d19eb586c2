using Plumora.Board;

namespace Plumora.Game.Level;

/// <summary>How much of each kind of goal the attempt has reached, for its summary.</summary>
public sealed partial class LevelManager
{
    /// <summary>Whole percents, as text.</summary>
    public string PercentageOfObjectivesCleared
    {
        get
        {
            float required = Goals.Sum(static goal => goal.GetRequiredCount());
            float remaining = Goals.Sum(static goal => goal.GetRemainingCount());
            return required <= 0 ? "0" : Math.Clamp((int)((1 - remaining / required) * 100), 0, 100).ToString();
        }
    }

    public int GoalCollectedTotal => All(static goal => TileObject.IsMatchableType(goal.GetRequiredTileObjectType()) && !goal.IsGooRequired).Total;
    public int GoalCollectedDone => All(static goal => TileObject.IsMatchableType(goal.GetRequiredTileObjectType()) && !goal.IsGooRequired).Done;
    public int GoalGooTotal => All(static goal => goal.IsGooRequired || goal.GetRequiredTileObjectType() == TileObject.Type.Static11).Total;
    public int GoalGooDone => All(static goal => goal.IsGooRequired || goal.GetRequiredTileObjectType() == TileObject.Type.Static11).Done;
    public int GoalEnemyTotal => All(static goal => TileObject.IsEnemyType(goal.GetRequiredTileObjectType())).Total;
    public int GoalEnemyDone => All(static goal => TileObject.IsEnemyType(goal.GetRequiredTileObjectType())).Done;
    public int GoalClearTotal => First(static goal => GridTile.IsMud(goal.GetRequiredGridTileType())).Total;
    public int GoalClearDone => First(static goal => GridTile.IsMud(goal.GetRequiredGridTileType())).Done;
    public int GoalRescueTotal => First(TileObject.Type.Fish).Total;
    public int GoalRescueDone => First(TileObject.Type.Fish).Done;
    public int GoalMushroomTotal => First(TileObject.Type.StaticMushroom).Total;
    public int GoalMushroomDone => First(TileObject.Type.StaticMushroom).Done;
    public int GoalGiftboxTotal => First(TileObject.Type.StaticFlower).Total;
    public int GoalGiftboxDone => First(TileObject.Type.StaticFlower).Done;
    public int GoalIceTotal => First(LevelObjective.ObjectiveGroupType.Ice).Total;
    public int GoalIceDone => First(LevelObjective.ObjectiveGroupType.Ice).Done;
    public int GoalLavaTotal => First(LevelObjective.ObjectiveGroupType.Lava).Total;
    public int GoalLavaDone => First(LevelObjective.ObjectiveGroupType.Lava).Done;
    public int GoalBlockerTotal => First(LevelObjective.ObjectiveGroupType.Blocker).Total;
    public int GoalBlockerDone => First(LevelObjective.ObjectiveGroupType.Blocker).Done;
    public int GoalHeroesTotal => First(LevelObjective.ObjectiveGroupType.Heroes).Total;
    public int GoalHeroesDone => First(LevelObjective.ObjectiveGroupType.Heroes).Done;
    public int GoalGemblockMarblesTotal => First(LevelObjective.ObjectiveGroupType.GemblockMarbles).Total;
    public int GoalGemblockMarblesDone => First(LevelObjective.ObjectiveGroupType.GemblockMarbles).Done;
    public int GoalColoredLavaTotal => First(static goal => TileObject.IsColoredLava(goal.GetRequiredTileObjectType())).Total;
    public int GoalColoredLavaDone => First(static goal => TileObject.IsColoredLava(goal.GetRequiredTileObjectType())).Done;
    public int GoalReinforcedCrateTotal => First(TileObject.Type.Static7).Total;
    public int GoalReinforcedCrateDone => First(TileObject.Type.Static7).Done;
    public int GoalMovableBlockerGlassTotal => First(TileObject.Type.Blocker1).Total;
    public int GoalMovableBlockerGlassDone => First(TileObject.Type.Blocker1).Done;
    public int GoalMovableBlockerWoodTotal => First(TileObject.Type.Blocker2).Total;
    public int GoalMovableBlockerWoodDone => First(TileObject.Type.Blocker2).Done;
    public int GoalMovableBlockerStoneTotal => First(TileObject.Type.Blocker3).Total;
    public int GoalMovableBlockerStoneDone => First(TileObject.Type.Blocker3).Done;
    public int GoalMovableBlockerMarbleTotal => First(TileObject.Type.Blocker4).Total;
    public int GoalMovableBlockerMarbleDone => First(TileObject.Type.Blocker4).Done;
    public int GoalHero1Total => First(TileObject.Type.Hero1).Total;
    public int GoalHero1Done => First(TileObject.Type.Hero1).Done;
    public int GoalHero2Total => First(TileObject.Type.Hero2).Total;
    public int GoalHero2Done => First(TileObject.Type.Hero2).Done;
    public int GoalHero3Total => First(TileObject.Type.Hero3).Total;
    public int GoalHero3Done => First(TileObject.Type.Hero3).Done;

    private List<ILevelObjective> Goals => LevelWinCondition?.GetObjectives() ?? [];

    private (int Total, int Done) All(Predicate<ILevelObjective> isMeant)
    {
        var (total, done) = (0, 0);
        foreach (var goal in Goals.FindAll(isMeant))
            (total, done) = (total + goal.GetRequiredCount(), done + goal.GetCollectedCount());
        return (total, done);
    }

    private (int Total, int Done) First(TileObject.Type type) => First(goal => goal.GetRequiredTileObjectType() == type);

    private (int Total, int Done) First(LevelObjective.ObjectiveGroupType group) =>
        First(goal => goal.GetRequiredTileObjectGroupType() == group);

    private (int Total, int Done) First(Predicate<ILevelObjective> isMeant) =>
        Goals.Find(isMeant) is { } goal ? (goal.GetRequiredCount(), goal.GetCollectedCount()) : (0, 0);
}
