using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.LiveEvents;

public sealed class TreasureHuntFeature : Feature, ILevelCompanion
{
    int IPlace<ILevelCompanion>.Number => 80;

    public void PrepareLevel(LevelNotes notes) => GameManager.Instance?.CurrentTreasureHuntStreak = -1;
}
