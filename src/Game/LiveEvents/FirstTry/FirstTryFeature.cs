using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.Competitions;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.LiveEvents;

public sealed class FirstTryFeature : Feature, ILevelCompanion
{
    /// <summary>Behind the bingo, whose shells it raises.</summary>
    int IPlace<ILevelCompanion>.Number => 45;

    public void Pay(LevelPayout payout, LevelNotes notes)
    {
        if (GameManager.Instance is { IsFirstTry: true } && FirstTryRewardLogic.Running is { } logic)
        {
            logic.Pay(
                payout, LevelDifficultyManager.Instance?.GetCurrentLevelDifficulty(true) ?? LevelDifficultyGroups.Easy,
                LeagueCycleManager.Instance is { IsLeaguesUIActive: true });
        }
    }
}
