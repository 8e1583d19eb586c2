namespace Plumora.Engine;

public class PixelTests
{
    [Fact]
    public void A_picture_survives_its_file()
    {
        var image = new PixelImage(3, 2);
        uint[] pixels = [0xFF0000FF, 0x80FF8000, 0, 0xFFFFFFFF, 0xFF123456, 0x40404040];
        pixels.CopyTo(image.Pixels, 0);
        var read = PixelImage.FromPng(image.ToPng())!;
        Assert.Equal((3, 2, true), (read.Width, read.Height, read.HasAlpha));
        Assert.Equal(pixels, read.Pixels);
        Assert.Null(PixelImage.FromPng([1, 2, 3]));
    }

    [Fact]
    public void A_cameras_picture_goes_with_its_owner()
    {
        using var world = new World();
        var owner = new SceneObject("Album");
        var picture = new CameraPicture(owner, 160, 160);
        Assert.Null(picture.Read());
        owner.Remove();
        Assert.False(picture.IsReleased);
        world.Step();
        Assert.True(picture.IsReleased);
    }
}
