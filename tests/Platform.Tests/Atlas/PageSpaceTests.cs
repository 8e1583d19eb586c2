namespace Plumora.Platform;

public class PageSpaceTests
{
    [Fact]
    public void Images_of_all_sizes_never_touch_and_leave_little_of_the_page_empty()
    {
        const int Side = 512, Top = 5;
        var space = new PageSpace(Side, Side, Top);
        var random = new Random(7);
        bool[,] taken = new bool[Side, Side];
        int pixels = 0;
        for (int misses = 0; misses < 20;)
        {
            int width = random.Next(4, 120), height = random.Next(4, 120);
            if (space.Take(width, height) is not var (left, top))
            {
                misses++;
                continue;
            }

            Assert.InRange(top, Top, Side - height);
            for (int x = left; x <= left + width; x++)
            {
                for (int y = top; y <= top + height; y++)
                {
                    Assert.False(taken[x, y], $"{x},{y} is taken twice");
                    taken[x, y] = true;
                }
            }

            pixels += width * height;
        }

        Assert.InRange(pixels, Side * Side * 0.75, Side * Side);
        Assert.InRange(space.Left, 0, Side * Side / 10);
    }
}
