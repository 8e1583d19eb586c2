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
    public void A_mirrored_thing_stands_on_both_sides_and_turns_around()
    {
        var palms = Canvas.Make("Background").AddShore().Children.Where(child => child.Name == "palm_trunk").ToList();
        Assert.NotEmpty(palms);
        Assert.Equal(0, palms.Sum(palm => palm.Transform.LocalPosition.X), 1);
        Assert.Equal(0, palms.Sum(palm => palm.Transform.LocalScale.X), 3);
    }
}
