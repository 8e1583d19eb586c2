using System.Numerics;

namespace Plumora.Engine;

public sealed class PictureTests : IDisposable
{
    private readonly string m_folder = Directory.CreateTempSubdirectory().FullName;
    private readonly World m_world;

    public PictureTests() => m_world = new World { Content = new ContentFiles(m_folder), OnFault = static (_, fault) => throw fault };

    public void Dispose()
    {
        m_world.Dispose();
        Directory.Delete(m_folder, recursive: true);
    }

    [Theory]
    [InlineData("<svg data-pivot='0 1' viewBox=\"0 0 40 30\"/>", 40, 30)]
    [InlineData("", 100, 100)]
    [InlineData("no drawing", 100, 100)]
    [InlineData("<svg", 100, 100)]
    [InlineData("<svg viewBox=\"0 0 40 30", 100, 100)]
    [InlineData("<svg viewBox=\"0 0 40 30>", 100, 100)]
    [InlineData("<svg viewBox=>", 100, 100)]
    [InlineData("<svg viewBox=\"0 0 wide 30\"/>", 100, 100)]
    [InlineData("<svg viewBox=\"0 0 0 -30\"/>", 100, 100)]
    public void A_file_that_is_empty_cut_off_or_odd_is_a_picture_without_a_frame_of_its_own(string text, float width, float height)
    {
        Directory.CreateDirectory(Path.Combine(m_folder, "art"));
        File.WriteAllText(Path.Combine(m_folder, "art", "thing.svg"), text);
        foreach (string name in (string[])["thing", "thing@FF0000", "thing+thing"])
            Assert.Equal(new Vector2(width, height), Pictures.Get(name)!.Size);
    }
}
