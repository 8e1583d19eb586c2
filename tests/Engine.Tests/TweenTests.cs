using System.Numerics;

namespace Plumora.Engine;

public sealed class TweenTests : IDisposable
{
    private readonly World m_world = new() { OnFault = (_, fault) => throw fault };
    private readonly SceneObject m_moved = new("Moved");
    private readonly List<string> m_log = [];

    private float X => m_moved.Transform.LocalPosition.X;

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void Repeats_begin_anew_and_loops_come_back()
    {
        m_moved.MoveLocalX(60, 1).SetRepeats(2).OnComplete(() => m_log.Add("repeated"));
        m_moved.MoveLocalY(60, 1).SetLoops(2).OnComplete(() => m_log.Add("looped"));
        m_moved.MoveLocalZ(60, 1).SetRepeats(0);
        m_world.StepSeconds(1.25);
        Assert.Equal(0, Vector3.Distance(new Vector3(15, 45, 15), m_moved.Transform.LocalPosition), 0.01f);
        m_world.StepSeconds(0.75);
        Assert.Equal((60, 0), (X, m_moved.Transform.LocalPosition.Y));
        Assert.Equal(["repeated", "looped"], m_log);
        m_world.StepSeconds(100.5);
        Assert.Equal(30, m_moved.Transform.LocalPosition.Z, 1.1f);
    }

    [Fact]
    public void A_delayed_movement_begins_where_the_value_is_then()
    {
        float value = 1;
        m_world.Tweens.Value(m_moved, () => value, 10, 1, now => value = now).SetDelay(0.5f);
        m_moved.MoveLocalX(10, 1).SetDelay(0.5f);
        m_world.StepSeconds(0.4);
        value = 6;
        m_moved.Transform.LocalPosition = new Vector3(6, 0, 0);
        m_world.StepSeconds(0.6);
        Assert.Equal((8, 8), (MathF.Round(value, 2), MathF.Round(X, 2)));
    }

    [Fact]
    public void Pictures_fade_fill_and_take_colour_and_a_group_fades_whole()
    {
        var picture = m_moved.Add<Picture>();
        picture.FadeTo(0, 1);
        picture.FillTo(0.5f, 1);
        m_moved.FadeTo(0.5f, 1);
        m_world.StepSeconds(0.5);
        Assert.Equal((0.5f, 0.75f), (MathF.Round(picture.Opacity, 2), MathF.Round(picture.FillAmount, 2)));
        Assert.Equal(0.75f, m_moved.Get<OpacityGroup>()!.Opacity, 0.01f);
        picture.ColorTo(Color.Black, 0);
        m_world.Step();
        Assert.Equal(0, picture.Color.R);
    }

    [Fact]
    public void Everything_on_an_object_stops_or_finishes_whoever_owns_it()
    {
        var starter = new SceneObject("Starter");
        m_moved.MoveLocalX(10, 1).SetOwner(starter).OnComplete(() => m_log.Add("moved"));
        m_moved.Delay(1, () => m_log.Add("called"));
        m_world.Tweens.Pause(m_moved);
        m_world.StepSeconds(2);
        Assert.Equal((0, true), (X, m_world.Tweens.IsMoving(m_moved)));
        m_world.Tweens.Resume(m_moved);
        m_moved.StopTweens(finish: true);
        Assert.Equal(10, X);
        Assert.Equal(["moved", "called"], m_log);

        m_moved.MoveLocalX(20, 1).SetOwner(starter).OnComplete(() => m_log.Add("never"));
        m_world.Step();
        starter.RemoveNow();
        m_world.StepSeconds(2);
        m_moved.MoveLocalX(20, 1).SetOwner(m_world.Scenes.Find("Moved")).OnComplete(() => m_log.Add("never"));
        m_moved.StopTweens();
        m_world.StepSeconds(2);
        Assert.InRange(X, 10, 11);
        Assert.Equal(2, m_log.Count);
    }

    [Fact]
    public void Every_ease_leads_from_start_to_end()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            float end = ease == Ease.Punch ? 0 : 1;
            Assert.Equal((ease, 0, end), (ease, MathF.Round(Eases.Evaluate(ease, 0), 3), MathF.Round(Eases.Evaluate(ease, 1), 3)));
            // No jump on the way.
            for (int i = 1; i <= 1000; i++)
                Assert.True(Math.Abs(Eases.Evaluate(ease, i / 1000f) - Eases.Evaluate(ease, (i - 1) / 1000f)) < 0.06f, $"{ease} jumps at {i}");
        }

        Assert.True(Eases.Evaluate(Ease.OutBack, 0.6f, 2) > Eases.Evaluate(Ease.OutBack, 0.6f));
        var hop = new Curve((0, 0), (0.5f, 2), (1, 0));
        m_moved.MoveLocalX(10, 1).SetEase(hop);
        m_world.StepSeconds(0.5);
        Assert.Equal(20, X, 0.1f);
        m_world.StepSeconds(0.6);
        Assert.Equal(0, X, 1e-3f);
    }
}
