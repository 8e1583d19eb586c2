using System.Drawing;

namespace Plumora.Engine;

public class WindowPlaceTests
{
    private static readonly Rectangle[] s_displays = [new(0, 0, 1920, 1040), new(1920, 0, 1280, 1024)];

    [Fact]
    public void A_maximized_window_comes_back_with_the_place_that_it_had()
    {
        var settings = new DeviceSettings();
        Assert.Null(WindowPlace.Read(settings));
        var place = new WindowPlace(new Rectangle(-20, 40, 576, 1024), true);
        place.Write(settings);
        Assert.Equal(place, WindowPlace.Read(settings));
    }

    [Theory]
    [InlineData(300, 20, 576, 1000, 576, 1000)]
    [InlineData(2000, 20, 2500, 1500, 1280, 1024)]
    [InlineData(5000, 20, 576, 1000, 0, 0)]
    [InlineData(300, -400, 576, 1000, 0, 0)]
    public void A_window_opens_where_it_can_be_taken_hold_of(int x, int y, int width, int height, int shownWidth, int shownHeight)
    {
        var place = new WindowPlace(new Rectangle(x, y, width, height), false).FitTo(s_displays);
        Assert.Equal(new Size(shownWidth, shownHeight), place?.Area.Size ?? Size.Empty);
    }
}
