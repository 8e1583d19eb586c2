using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using EventType = Plumora.Game.Player.QuestConfig.MiniEventType;

namespace Plumora.Game.Competitions;

public sealed class GrandPrixTests : IDisposable
{
    private readonly GameStage m_stage = new();

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void Operations_keep_their_form() => OperationForm.AssertAgreed("""
        OperationUpdateGrandPrixPoint UpdateGrandPrixPoint point
        """);

    [Theory]
    [InlineData("10 5 5 3 8", "1 4 4 5 2")]
    [InlineData("0 0 7 2 1", "5 5 1 2 3")]
    [InlineData("0 0 0 0 0", "5 5 5 5 5")]
    public void Who_has_as_much_as_another_shares_the_worse_place(string points, string ranks)
    {
        int[] race = [.. points.Split(' ').Select(int.Parse)];
        Assert.Equal(ranks, string.Join(' ', race.Select(own => PopupGrandPrix.GetRank(own, race))));
    }

    /// <summary>A race and a party, with a place in both or still in the queue, and a game that is closed in the middle of the celebration.</summary>
    [Theory]
    [InlineData("here", false)]
    [InlineData("here", true)]
    [InlineData("", false)]
    public void A_won_level_counts_in_the_race_and_at_the_party_where_it_was_begun(string id, bool isKilled)
    {
        m_stage.GoHome(30);
        m_stage.SettleAtHome();
        var missions = m_stage.MakeEvent(EventType.MicroMission);
        (missions.SME_isSocial, missions.SME_grandPrixJoined, missions.SME_grandPrixID, missions.SME_grandPrixEndTime) = (true, true, id, missions.endTime);
        var party = m_stage.MakeEvent(EventType.ColorParty);
        (party.CP_competitionJoined, party.CP_competitionID, party.CP_pointPerBird) = (true, id, 5);
        m_stage.Tell(missions, party);
        m_stage.PlayFromIsland();
        m_stage.Level.CheatWinLevel(0);
        if (isKilled)
        {
            // The win is known, the moves left over haven't become birds yet.
            m_stage.World.Step();
            m_stage.Kill();
            m_stage.Start();
        }
        else
        {
            m_stage.LeaveParty();
        }

        var log = m_stage.Inventory.OpHistory.ToArray();
        int race = log.OfType<Inventory.OperationUpdateGrandPrixPoint>().Sum(static won => won.point), birds = log.OfType<Inventory.OperationUpdateColorPartyProgress>().Sum(static won => won.point);
        Assert.Equal(id.Length > 0, race is 5 or 10);
        Assert.Equal(id.Length > 0, birds > 0 && birds % 5 == 0);
    }
}
