using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.Competitions;

public sealed class ColorPartyFeature : Feature, ILevelCompanion
{
    int IPlace<ILevelCompanion>.Number => 140;

    public void StartLevel(CrumbixGameLogic rules, LevelNotes notes) => GameManager.Instance?.ResetColorPartyTokenAmount();
}
