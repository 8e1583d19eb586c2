using Plumora.Board;

namespace Plumora.Game.App;

public class RehearsalTests
{
    [Fact]
    public void The_next_level_is_played_to_its_party_and_the_player_keeps_out_of_it()
    {
        using var stage = new GameStage().Start();
        IReadOnlyCollection<string> pictures = [];
        var beside = new Thread(() =>
        {
            Log.Sink = static (_, _) => { };
            pictures = Rehearsal.Play(2);
        });
        beside.Start();
        beside.Join();
        Assert.Contains("pieces/shell", pictures);
        Assert.Contains("icons/campaign_token", pictures);
        Assert.Equal(0, stage.Progress.LastLevelIndex);
    }
}
