using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game.LiveEvents;

public sealed class MicroMissionsTests
{
    [Fact]
    public void Operations_keep_their_form() => OperationForm.AssertAgreed("""
        OperationUpdateMicroMissionProgress UpdateMicroMissionProgress count,microMissionIndex
        """);

    /// <summary>Play buttons claim a finished mission before they start a level.</summary>
    [Fact]
    public void A_claim_that_fails_keeps_nobody_from_playing()
    {
        using var stage = new GameStage().Start();
        var info = stage.MakeEvent(QuestConfig.MiniEventType.MicroMission);
        info.currentMission = new MicroMissionInfo { value = 1, progress = 1, endTime = info.endTime };
        stage.Tell(info);
        Hatch.Instance!.InternetReachability = Hatch.Reachability.ReachableViaLocalAreaNetwork;
        Assert.True(MicroMissionLogic.Running!.IsFinishedCurrentMission);
        MicroMissionLogic.Running.OnClaimReward(fromPlayButton: true);
        Assert.False(MicroMissionLogic.Running.IsFinishedCurrentMission);
        Assert.True(stage.World.StepUntil(() => stage.Popups.IsPopupOpen<PopupGenericError>(), 900));
        Assert.Equal((false, true), (MicroMissionLogic.Running.IsFinishedCurrentMission, MicroMissionLogic.Running.IsFinished));
        stage.TellAgain();
        Assert.True(MicroMissionLogic.Running.IsFinishedCurrentMission);
    }
}
