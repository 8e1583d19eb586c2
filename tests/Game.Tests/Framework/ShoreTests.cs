using Plumora.Engine;

namespace Plumora.Game.Framework;

public sealed class ShoreTests : IDisposable
{
    private readonly World m_world = new() { OnFault = (_, fault) => throw fault };

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void Every_shore_can_be_read_and_has_its_pictures_and_effects()
    {
        int count = m_world.Content.List("shores", ".json").Count;
        for (int i = 0; i < count; i++)
        {
            var things = ShoreThing.Read(i);
            Assert.NotEmpty(things);
            Assert.All(things.Concat(things.SelectMany(thing => thing.Parts)), thing =>
            {
                Assert.True(thing.Art == null || Pictures.Get("backgrounds/" + thing.Art) != null, $"no picture {thing.Art}");
                Assert.True(thing.Effect == null || ParticleData.Get(thing.Effect) != null, $"no effect {thing.Effect}");
            });
        }

        Assert.Equal(ShoreThing.Read(0).Length, ShoreThing.Read(count).Length);
    }

    [Fact]
    public void What_fills_the_strip_below_the_board_stays_away_without_one()
    {
        var canvas = Canvas.Make("Background");
        Assert.NotNull(canvas.AddShore(hasBoard: true).Find("crab"));
        Assert.Null(canvas.AddShore().Find("crab"));
    }
}
