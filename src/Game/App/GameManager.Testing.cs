using Plumora.Board;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.App;

/// <summary>Lets testers walk through other levels than the saga's. Builds for players keep theirs.</summary>
public sealed partial class GameManager
{
    public bool IsSagaLevelsInMainFlow => Levels.IsSagaLevelsInMainFlow;

    public void DebugStartQuestLevelPatch(int index, int batchAmount)
    {
        Log.Info($"DebugStartQuestLevelPatch from level {index}, batch size {batchAmount} current level index is {GameProgress.Instance?.LastLevelIndex ?? 0}");
        ChangeSaga(() => Levels.DebugPlayQuestLevels(index, batchAmount));
    }

    public void DebugStartQuestLevelPatchDefinedInAppConfig() => ChangeSaga(() => Levels.DebugPlayQuestLevels(GameConfig.AutoPlayCampaignLevels));

    public void DebugStartAllMechanicsBatchDefinedInAppConfig() => ChangeSaga(() => Levels.DebugPlaySagaLevels(GameConfig.AutoPlayAllMechanicsLevels));

    public void DebugToggleSagaLevelsWithQuestLevels() => ChangeSaga(Levels.DebugToggleSagaLevelsWithQuestLevels);

    public void DebugMergeQuestLevelsToNormalFlow() => ChangeSaga(Levels.DebugMergeQuestLevelsToNormalFlow);

    public void DebugMergeQuestHardLevelsToNormalFlow() => ChangeSaga(Levels.DebugMergeQuestHardLevelsToNormalFlow);

    public void DebugUseOnlyQuestLevels() => ChangeSaga(Levels.DebugUseOnlyQuestLevels);

    private void ChangeSaga(Action change)
    {
        if (!BuildConfig.IsCheatsEnabled)
            return;
        change();
        PrepareLevelToStart(isSafetyNetEnabled: true);
    }
}
