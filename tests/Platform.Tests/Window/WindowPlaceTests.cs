using System.Drawing;
using Plumora.Engine;

namespace Plumora.Platform;

public class WindowPlaceTests
{
    private static readonly Rectangle s_large = new(0, 0, 2560, 1400), s_small = new(0, 0, 1920, 1040), s_beside = new(1920, 0, 1280, 1024);

    [Fact]
    public void On_the_same_displays_a_window_opens_as_it_was_left()
    {
        var settings = new DeviceSettings();
        Assert.Null(WindowPlace.Read(settings, [s_small]));
        var place = new WindowPlace(new Rectangle(-20, 400, 576, 1024), true);
        place.Write(settings, [s_small]);
        Assert.Equal(place, WindowPlace.Read(settings, [s_small]));
    }

    [Theory]
    [InlineData(300, 20, 576, 1000, 300, 20, 576, 1000)]
    [InlineData(300, 300, 540, 960, 300, 40, 540, 960)]
    [InlineData(1500, 86, 712, 1267, 1381, 40, 539, 960)]
    [InlineData(1300, 20, 712, 900, 1208, 40, 712, 900)]
    [InlineData(2000, 20, 2500, 1500, 1920, 40, 1280, 768)]
    public void On_others_it_comes_wholly_onto_one(int x, int y, int width, int height, int newX, int newY, int newWidth, int newHeight)
    {
        var settings = new DeviceSettings();
        new WindowPlace(new Rectangle(x, y, width, height), true).Write(settings, [s_large]);
        Assert.Equal(new WindowPlace(new Rectangle(newX, newY, newWidth, newHeight), true), WindowPlace.Read(settings, [s_beside, s_small]));
    }

    [Fact]
    public void Larger_than_its_display_it_comes_wholly_onto_that_one()
    {
        // The larger display was unplugged while the game ran.
        var settings = new DeviceSettings();
        new WindowPlace(new Rectangle(300, 86, 712, 1267), false).Write(settings, [s_small]);
        Assert.Equal(new Rectangle(300, 40, 539, 960), WindowPlace.Read(settings, [s_small])?.Area);
    }

    [Theory]
    [InlineData(5000, 20, 576, 1000)]
    [InlineData(300, -400, 576, 1000)]
    [InlineData(300, 20, 576, int.MaxValue)]
    [InlineData(0, 20, int.MaxValue, 1000)]
    [InlineData(0, 20, int.MaxValue, -1)]
    public void Where_nobody_could_take_hold_of_it_it_is_forgotten(int x, int y, int width, int height)
    {
        var settings = new DeviceSettings();
        new WindowPlace(new Rectangle(x, y, width, height), false).Write(settings, [s_small]);
        Assert.Null(WindowPlace.Read(settings, [s_small]));
    }

    [Theory]
    [InlineData(2000, 20, 576, 800, 2000, 20, 576, 800)]
    [InlineData(5000, 20, 576, 800, 1344, 40, 576, 800)]
    [InlineData(300, 20, 712, 1267, 300, 40, 539, 960)]
    public void After_full_screen_it_goes_back_to_where_it_was_as_long_as_that_can_be_seen(
        int x, int y, int width, int height, int newX, int newY, int newWidth, int newHeight) =>
        Assert.Equal(
            new Rectangle(newX, newY, newWidth, newHeight),
            WindowPlace.FindWayBack(new Rectangle(x, y, width, height), [s_beside, default, s_small], new Rectangle(0, 0, 1920, 1080)));

    [Fact]
    public void While_no_display_is_known_it_goes_back_to_where_it_was() =>
        Assert.Equal(s_small, WindowPlace.FindWayBack(s_small, [], default));
}
