using System.Numerics;

namespace Plumora.Engine;

public sealed class FigureTests : IDisposable
{
    private const string Rig = """
        {
          "bones": [ { "name": "root" }, { "name": "arm", "parent": "root", "x": 10 }, { "name": "hand", "parent": "arm", "x": 20 } ],
          "slots": [ { "name": "body", "bone": "root" }, { "name": "hand" } ],
          "animations": {
            "WAVE": {
              "length": 0.5,
              "bones": { "arm": { "turn": "0: 0, 0.5: 90 Linear" } },
              "slots": { "hand": { "part": "0:, 0.25: open" } },
              "events": { "start": 0, "middle": 0.25 }
            },
            "WAVE_BACK": { "like": "WAVE", "bones": { "root": { "scale": "0: -1 1" } } },
            "REST": { "length": 1 }
          }
        }
        """;

    private const string Skins = """
        {
          "skins": {
            "plain": { "parts": { "body": { "art": "body" }, "hand": { "art": "hand" }, "hand/open": { "art": "open" } } },
            "gloves": { "parts": { "hand": { "art": "glove" } } },
            "waving": { "always": ["WAVE"] },
            "hat": { "parts": { "body": { "art": "hat" }, "hand": { "art": "eye" }, "hand/open": { "art": "hat 0000FF" } } },
            "red": { "over": ["hat FF0000 FFFFFF"] },
            "bare": { "parts": { "body": { "art": "" } } },
            "long": { "over": ["plain", "gloves"], "bones": { "hand": { "x": 40 } } }
          }
        }
        """;

    private readonly string m_folder = Directory.CreateTempSubdirectory("figures").FullName;
    private readonly World m_world;
    private readonly Figure m_figure;
    private readonly List<string> m_log = [];

    public FigureTests()
    {
        Directory.CreateDirectory(Path.Combine(m_folder, "figures/puppet"));
        File.WriteAllText(Path.Combine(m_folder, "figures/puppet.json"), Rig);
        File.WriteAllText(Path.Combine(m_folder, "figures/puppet/skins.json"), Skins);
        m_world = new World { Content = new ContentFiles(m_folder), OnFault = (_, fault) => throw fault };
        m_figure = new SceneObject("Puppet").Add<Figure>().Load("puppet", "plain");
        m_world.Step();
    }

    public void Dispose()
    {
        m_world.Dispose();
        Directory.Delete(m_folder, true);
    }

    /// <summary>A propeller turns while its wearer walks, and starts and ends nothing that others wait for.</summary>
    [Fact]
    public void What_a_skin_always_does_goes_on_beside_all_animations()
    {
        int completed = 0;
        m_figure.Completed += _ => completed++;
        m_figure.Load("puppet", "plain", "waving").SetAnimation(0, "REST", false);
        m_world.StepSeconds(0.25);
        Assert.Equal("figures/open", m_figure.GetPart(1)!.Art);
        Assert.InRange(m_figure.GetBonePosition("hand").Y, 0.12f, 0.16f);
        m_world.StepSeconds(0.5);
        Assert.Equal(0, completed);
    }

    /// <summary>Colours come from whoever wears the drawing; one without dyes is the same picture for all.</summary>
    [Fact]
    public void One_drawing_is_worn_in_many_colours()
    {
        Directory.CreateDirectory(Path.Combine(m_folder, "art/figures"));
        File.WriteAllText(Path.Combine(m_folder, "art/figures/hat.svg"),
            """<svg viewBox="0 0 8 8" data-dyes="808080 C0C0C0 606060 404040, 112233"><path fill="#808080" stroke="#404040"/><path fill="#112233"/></svg>""");
        File.WriteAllText(Path.Combine(m_folder, "art/figures/eye.svg"), """<svg viewBox="0 0 8 8"><path fill="#808080"/></svg>""");
        m_figure.Load("puppet", "red");
        string drawing = Pictures.Get(m_figure.GetPart(0)!.Art)!.Source!;
        Assert.Equal(["FF0000", "A30000", "FFFFFF"], [.. drawing[drawing.IndexOf('>')..].Split('#').Skip(1).Select(rest => rest[..6])]);
        Assert.Same(Pictures.Get("figures/eye"), Pictures.Get(m_figure.GetPart(1)!.Art));
        Assert.Equal("figures/hat@0000FF", m_figure.Skin!.Parts[(1, "open")].Art);
        m_figure.SetSkin("red", "bare");
        Assert.Equal("", m_figure.GetPart(0)!.Art);
    }

    [Fact]
    public void Another_build_moves_like_its_model_and_wears_its_own_skins()
    {
        File.WriteAllText(Path.Combine(m_folder, "figures/twin.json"), """{ "like": "puppet", "skins": { "bare": { "bones": { "hand": { "x": 5 } } } } }""");
        m_figure.Load("twin", "bare").SetAnimation(0, "WAVE", false);
        Assert.Equal(0.5f, m_figure.LengthOf("WAVE_BACK"));
        Assert.Null(m_figure.Data!.FindSkin("plain"));
        m_world.StepSeconds(0.6);
        Assert.Equal(0.05f, m_figure.GetBonePosition("hand").Y, 0.001f);
    }

    [Fact]
    public void An_animation_tells_its_events_completes_once_and_ends_once()
    {
        Listen(m_figure.SetAnimation(0, "WAVE", false));
        m_world.StepSeconds(0.3);
        Assert.Equal(["start", "middle"], m_log);
        m_world.StepSeconds(1);
        Assert.Equal(["start", "middle", "WAVE completed", "WAVE ended"], m_log);
        m_figure.SetAnimation(0, "REST", true);
        Assert.Equal(4, m_log.Count);
    }

    [Fact]
    public void A_loop_completes_at_each_pass_and_a_replaced_one_only_ends()
    {
        Listen(m_figure.SetAnimation(0, "WAVE", true));
        m_world.StepSeconds(1.1);
        Assert.Equal(2, m_log.Count(line => line == "WAVE completed"));
        Assert.Equal(3, m_log.Count(line => line == "start"));
        m_log.Clear();
        m_figure.SetAnimation(0, "REST", false);
        Assert.Equal(["WAVE ended"], m_log);

        // One that no longer loops plays its present pass to the end.
        var last = m_figure.SetAnimation(0, "WAVE", true);
        m_world.StepSeconds(1.1);
        m_log.Clear();
        Listen(last);
        last.Loop = false;
        m_world.Step();
        Assert.False(last.IsEnded);
        m_world.StepSeconds(0.5);
        Assert.Equal(["WAVE completed", "WAVE ended"], m_log.Where(line => line.StartsWith("WAVE", StringComparison.Ordinal)));
    }

    [Fact]
    public void Queued_animations_follow_and_a_new_one_drops_them()
    {
        m_figure.SetAnimation(0, "WAVE", false);
        m_figure.AddAnimation(0, "REST", true);
        m_world.StepSeconds(0.6);
        Assert.Equal("REST", m_figure.CurrentName);
        m_figure.AddAnimation(0, "WAVE", false);
        m_figure.SetAnimation(0, "WAVE_BACK", false);
        m_world.StepSeconds(2);
        Assert.Equal("WAVE_BACK", m_figure.CurrentName);

        // One that has played out holds nobody up, and a figure that takes another rig ends what it played.
        Listen(m_figure.AddAnimation(0, "REST", false));
        m_world.Step();
        Assert.Equal("REST", m_figure.CurrentName);
        m_figure.Load("puppet", "plain");
        Assert.Equal(["REST ended"], m_log);
    }

    [Fact]
    public void An_unknown_animation_completes_at_once()
    {
        Listen(m_figure.SetAnimation(0, "DANCE", false));
        m_world.Step();
        Assert.Equal(["DANCE completed", "DANCE ended"], m_log);
    }

    [Fact]
    public void Bones_carry_their_children_and_skins_dress_slots()
    {
        AssertNear(new Vector3(0.3f, 0, 0), m_figure.GetBonePosition("hand"));
        m_figure.SetAnimation(0, "WAVE", false);
        m_world.StepSeconds(1);
        AssertNear(new Vector3(0.1f, 0.2f, 0), m_figure.GetBonePosition("hand"));
        Assert.Equal("figures/open", m_figure.GetPart(1)!.Art);

        m_figure.SetSkin("long");
        AssertNear(new Vector3(0.1f, 0.4f, 0), m_figure.GetBonePosition("hand"));
        m_figure.SetAnimation(0, "REST", true);
        Assert.Equal("figures/glove", m_figure.GetPart(1)!.Art);
        m_figure.IsFlipped = true;
        m_world.StepSeconds(0.5);
        AssertNear(new Vector3(-0.5f, 0, 0), m_figure.GetBonePosition("hand"));
    }

    [Fact]
    public void What_is_loaded_anew_shows_nothing_of_the_pose_before()
    {
        m_figure.SetAnimation(0, "WAVE", false);
        m_world.StepSeconds(1);
        m_figure.SetAnimation(0, "REST", true);
        m_figure.Load("puppet", "plain").SetAnimation(0, "REST", true);
        AssertNear(new Vector3(0.3f, 0, 0), m_figure.GetBonePosition("hand"));
    }

    private void Listen(TrackEntry entry)
    {
        entry.Completed += played => m_log.Add(played.Name + " completed");
        entry.Ended += played => m_log.Add(played.Name + " ended");
        entry.EventRaised += (_, raised) => m_log.Add(raised.Name);
    }

    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-4f, $"expected {expected}, got {actual}");
}
