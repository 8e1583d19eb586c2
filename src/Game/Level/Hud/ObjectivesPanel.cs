using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.BoardView;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

public sealed class ObjectivesPanel : Component
{
    public List<ObjectiveInfo> m_objectives = [];

    public ObjectiveInfo? GetCollectMatchableObjective(TileObject.Type type) => throw new NotImplementedException();
    public ObjectiveInfo? GetCollectHeroObjective(TileObject.Type type) => throw new NotImplementedException();
    public ObjectiveInfo? GetCollectHeroesObjective() => throw new NotImplementedException();
    public ObjectiveInfo? GetCollectStaticObjective(TileObject.Type type) => throw new NotImplementedException();
    public ObjectiveInfo? GetCollectGemblockMarbleObjective(TileObject.Type type) => throw new NotImplementedException();
    public ObjectiveInfo? GetCollectAllGemblockMarbleObjective() => throw new NotImplementedException();
    public ObjectiveInfo? GetCollectColoredLavaObjective() => throw new NotImplementedException();
    public ObjectiveInfo? GetCollectLavaObjective() => throw new NotImplementedException();
    public ObjectiveInfo? GetCollectBlockerObjective() => throw new NotImplementedException();
    public ObjectiveInfo? GetCollectIceObjective() => throw new NotImplementedException();
    public ObjectiveInfo? GetCollectMushroomObjective() => throw new NotImplementedException();
    public ObjectiveInfo? GetCollectFlowerObjective() => throw new NotImplementedException();
    public ObjectiveInfo? GetGooObjective() => throw new NotImplementedException();
    public ObjectiveInfo? GetMudObjective() => throw new NotImplementedException();
    public ObjectiveInfo? GetGrassObjective() => throw new NotImplementedException();
    public ObjectiveInfo? GetEnemyObjective() => throw new NotImplementedException();
    public ObjectiveInfo? GetRescueDuckObjective() => throw new NotImplementedException();
    public ObjectiveInfo? GetBossObjective(TileObject.Type type) => throw new NotImplementedException();
    public ObjectiveInfo? GetBombNestObjective() => throw new NotImplementedException();
    public bool IsLevelobjective(TileObject piece) => throw new NotImplementedException();
    public bool IsHighlightObjective(TileObject piece) => throw new NotImplementedException();
    public void ShowObjectiveInfoHighlight() => throw new NotImplementedException();
    public void HideObjectiveInfoHighlight() => throw new NotImplementedException();
}
