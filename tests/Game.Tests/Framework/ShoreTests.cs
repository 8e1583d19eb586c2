using Plumora.Engine;

namespace Plumora.Game.Framework;

public sealed class ShoreTests : IDisposable
{
    private readonly World m_world = new() { OnFault = (_, fault) => throw fault };

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void Every_shore_can_be_read_and_has_its_pictures_and_effects()
    {
        string[] shores = [.. m_world.Content.List("shores", ".json").Select(static path => Path.ChangeExtension(path, null))];
        foreach (string name in shores)
        {
            var things = ShoreThing.Read(name);
            Assert.NotEmpty(things);
            Assert.All(things.Concat(things.SelectMany(thing => thing.Parts)), thing =>
            {
                Assert.True(thing.Picture == null || Pictures.Get(thing.Picture) != null, $"no picture {thing.Art}");
                Assert.True(thing.Effect == null || ParticleData.Get(thing.Effect) != null, $"no effect {thing.Effect}");
            });
        }

        // Those in folders below are no part of the way round the island.
        Assert.Equal(ShoreThing.NameOf(0), ShoreThing.NameOf(shores.Count(static name => name.Count('/') == 1)));
    }

    [Fact]
    public void A_mirrored_thing_stands_on_both_sides_and_turns_around()
    {
        ShoreThing palm = new() { Art = "palm_trunk", At = [970, -860], Scale = 0.85f, Mirrored = true };
        var palms = Canvas.Make("Background").AddShore([palm]).Children;
        Assert.Equal(2, palms.Count);
        Assert.Equal(0, palms.Sum(palm => palm.Transform.LocalPosition.X), 1);
        Assert.Equal(0, palms.Sum(palm => palm.Transform.LocalScale.X), 3);
    }

    [Fact]
    public void Home_is_seen_once_however_wide_the_window_is()
    {
        var shore = Canvas.Make("Background").AddShore(ShoreThing.Read("shores/5_tidepools"));
        var lamps = shore.Children.Where(static child => child.Name == "ch4_middle").Select(static child => child.Get<Picture>()!).ToList();
        m_world.Screen.Resize(576, 1024);
        Assert.Equal([true, true], lamps.Select(static lamp => lamp.Enabled));
        m_world.Screen.Resize(1600, 900);
        Assert.Equal([false, true], lamps.Select(static lamp => lamp.Enabled));
    }
}
