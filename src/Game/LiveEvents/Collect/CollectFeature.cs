using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.LiveEvents;

public sealed class CollectFeature : Feature, ILevelCompanion
{
    int IPlace<ILevelCompanion>.Number => 0;

    public void StartLevel(CrumbixGameLogic rules, LevelNotes notes) => GameManager.Instance?.ResetTokenAmount();
}
