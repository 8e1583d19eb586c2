using Plumora.Engine;

namespace Plumora.Game.Debug;

public sealed class ReadoutTests
{
    [Theory]
    [InlineData("1.05:00:00", "1 day")]
    [InlineData("2.01:00:00", "2 days")]
    [InlineData("00:59:07", "59:07")]
    [InlineData("03:04:59", "03:04")]
    public void Time_that_is_left_is_told_in_its_two_largest_parts(string left, string told) =>
        Assert.Equal(told, DebugPanel.TimeLeftToString(TimeSpan.Parse(left, System.Globalization.CultureInfo.InvariantCulture)));

    [Theory]
    [InlineData(new byte[] { 0x34, 0x01, 0x34, 0x05, 0x21, 0x31 }, "Move from=3,4 to=4,4 dir=0\nUseHammer 3,4\nMove from=2,1 to=2,0 dir=3\n")]
    [InlineData(new byte[] { 0x34, 0x01, 0x34 }, "Invalid playout length=3. Must be even")]
    [InlineData(new byte[] { 0x34, 0x01, 0x34, 0x41 }, "Invalid direction=4. Event index=1")]
    public void A_record_of_inputs_is_told_whole_or_not_at_all(byte[] record, string told) => Assert.Equal(told, DebugPanel.PrintPlayout(record));

    [Fact]
    public void Every_page_shows_its_text_and_the_memory_report_finds_something_of_each_kind()
    {
        var log = new List<string>();
        using var stage = new GameStage().Start("--cheats");
        stage.StartLevel(GameStage.OneMove);
        var panel = stage.OpenPanel();
        foreach (string page in (string[])["Inv.", "GLog", "Grid"])
        {
            panel.Click(page);
            var text = panel.Find("Pages").Find(page)!.GetAllBelow<Button>()[^1];
            text.Click();
            stage.World.StepSeconds(0.2);
            Assert.InRange(text.Content!.Object.GetBelow<Label>()!.Text.Length, 40, 100_000);
        }

        var sink = Common.Log.Sink;
        Common.Log.Sink = (_, line) => log.Add(line);
        panel.Click("Cheats");
        panel.Click("Memory Usage");
        Common.Log.Sink = sink;
        Assert.Equal(5, log.Count(static line => line.StartsWith("Stats for ", StringComparison.Ordinal)));
        Assert.Equal("1 234 567 B", DebugPanel.NiceifyBytes(1234567));
    }
}
