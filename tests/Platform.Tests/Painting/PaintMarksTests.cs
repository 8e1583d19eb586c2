namespace Plumora.Platform;

public class PaintMarksTests
{
    [Fact]
    public void A_mark_stays_until_a_later_part_is_on_the_screen()
    {
        var released = new List<nint>();
        nint made = 0;
        var marks = new PaintMarks(() => ++made, released.Add);
        marks.Add();
        marks.EndFrame();
        marks.Add();
        Assert.Empty(released);
        marks.EndFrame();
        Assert.Equal([1], released);
        marks.EndFrame();
        Assert.Equal([1, 2, 3], released);
        marks.Dispose();
        Assert.Equal([1, 2, 3, 4, 5], released);
    }
}
