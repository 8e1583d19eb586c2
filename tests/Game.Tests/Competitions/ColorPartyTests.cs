using Plumora.Board;
using Plumora.Game.App;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using srv;

namespace Plumora.Game.Competitions;

public sealed class ColorPartyTests
{
    [Fact]
    public void Operations_keep_their_form() => OperationForm.AssertAgreed("""
        OperationUpdateColorPartyProgress UpdateColorPartyProgress point
        """);

    [Theory]
    [InlineData(5)]
    [InlineData(4)]
    public void A_bird_counts_also_when_a_nest_sends_it_off_as_it_hatches(int brokenEggs)
    {
        using var stage = new GameStage().Start();
        var party = stage.MakeEvent(QuestConfig.MiniEventType.ColorParty);
        (party.CP_pointPerBird, party.CP_competitionJoined, party.CP_competitionID) = (5, true, "party");
        stage.Tell(party);
        stage.StartLevel("3 4 1 5\n1 1 2 1\n- - 3 4\nBombNest - 5 3", level =>
        {
            level.data!.bombNestPositions = ["0,0"];
            level.data.bombNestEggsColors = [["Matchable1", "Matchable1", "Matchable1", "Matchable1", "Matchable1"]];
        }).WaitForInput();
        var nest = stage.Grid.GetTileObject(0, 0, 0)!;
        while (nest.Health > 6 - brokenEggs)
            nest.ApplyDamage(null, stage.Level.m_gameLogic!, TileObject.DisposeReasons.Hammer);
        stage.Swipe(2, 3, 0, -1);
        stage.World.StepUntil(() => !stage.View.IsIdle, 60);
        Assert.True(stage.FinishTurn());
        Assert.Equal(brokenEggs == 5, nest.IsDisposed);
        Assert.InRange(GameManager.Instance!.CollectedColorPartyToken, 5, 50);
    }
}
