namespace Plumora.Game.App;

public class RehearsalTests
{
    [Fact]
    public void The_next_level_is_played_to_its_party_and_home_again_and_the_player_keeps_out_of_it()
    {
        using var stage = new GameStage().Start();
        IReadOnlyCollection<string> level = [], pictures = [];
        var beside = new Thread(() =>
        {
            Log.Sink = static (_, _) => { };
            pictures = Rehearsal.Play(2, 0, won => level = won);
        });
        beside.Start();
        beside.Join();
        Assert.Contains("pieces/shell", level);
        Assert.DoesNotContain("rooms/beach_sky", level);
        Assert.Contains("rooms/beach_sky", pictures);
        Assert.Contains("icons/campaign_token", pictures);
        Assert.Equal(0, stage.Progress.LastLevelIndex);
    }
}
