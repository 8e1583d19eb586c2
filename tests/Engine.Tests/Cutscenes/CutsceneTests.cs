namespace Plumora.Engine;

public class CutsceneTests : IDisposable
{
    private readonly World m_world = new();
    private readonly List<string> m_log = [];
    private readonly Cutscene m_scene;

    public CutsceneTests()
    {
        m_world.OnFault = (where, _) => m_log.Add("fault " + where);
        m_scene = new SceneObject("Cutscene").Add<Cutscene>();
        var group = new SceneObject("Hatchling Group", m_scene.Object);
        group.Add<ActorGroup>().Actor = new SceneObject("Dummy");
        group.Add(new Cue(m_log, "hello") { StartTime = 0 });
        new SceneObject("Track", group).Add(new Move(m_log) { StartTime = 0.5f, Duration = 1 });
        group.Add(new Cue(m_log, "bye") { StartTime = 1.5f });
        m_scene.Finished += () => m_log.Add("finished");
    }

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void Items_happen_in_their_time_to_the_live_actor_and_the_end_comes_once()
    {
        m_scene.FindGroup("Hatchling Group")!.Actor = new SceneObject("Pyrra");
        m_scene.Play();
        Assert.Equal(["hello Pyrra"], m_log);
        m_world.Time.TimeScale = 0;
        m_world.StepSeconds(3);
        Assert.Single(m_log);

        m_world.Time.TimeScale = 1;
        m_world.StepSeconds(5);
        Assert.Equal(["hello Pyrra", "begin Pyrra", "update 1.00", "end Pyrra", "bye Pyrra", "finished"], m_log);
        Assert.False(m_scene.IsPlaying);

        m_log.Clear();
        m_scene.Play();
        m_world.StepSeconds(0.7);
        m_scene.Stop();
        m_world.StepSeconds(5);
        Assert.Equal(["hello Pyrra", "begin Pyrra", "update 0.20", "stop Pyrra"], m_log);
    }

    [Fact]
    public void Winding_forth_and_back_does_and_undoes()
    {
        m_scene.Seek(0.75f);
        Assert.Equal(["hello Dummy", "begin Dummy", "update 0.25", "set 0.25"], m_log);
        m_log.Clear();
        m_scene.Seek(9);
        Assert.Equal(["update 1.00", "end Dummy", "bye Dummy"], m_log);
        m_log.Clear();
        m_scene.Seek(0.1f);
        Assert.Equal(["undo bye Dummy", "reopen Dummy", "undo Dummy"], m_log);
    }

    [Fact]
    public void Neither_a_fault_nor_a_missing_actor_keeps_the_end_away()
    {
        m_scene.FindGroup("Hatchling Group")!.Actor!.RemoveNow();
        new SceneObject("Loose", m_scene.Object).Add(new Cue(m_log, ""));
        m_scene.Play();
        m_world.StepSeconds(2);
        Assert.Equal(["hello nobody", "fault Cue", "begin nobody", "update 1.00", "end nobody", "bye nobody", "finished"], m_log);
    }

    private static string Name(SceneObject? actor) => actor?.Name ?? "nobody";

    private sealed class Cue(List<string> log, string line) : CutsceneEvent
    {
        protected override void Trigger(SceneObject? actor) =>
            log.Add(line.Length > 0 ? $"{line} {CutsceneTests.Name(actor)}" : throw new InvalidOperationException("no line"));

        protected override void Reverse(SceneObject? actor) => log.Add($"undo {line} {CutsceneTests.Name(actor)}");
    }

    private sealed class Move(List<string> log) : CutsceneAction
    {
        protected override void Trigger(SceneObject? actor) => log.Add($"begin {CutsceneTests.Name(actor)}");

        protected override void UpdateTime(SceneObject? actor, float time, float delta)
        {
            if (log.Count > 0 && log[^1].StartsWith("update"))
                log.RemoveAt(log.Count - 1);
            log.Add($"update {time:0.00}");
        }

        protected override void End(SceneObject? actor) => log.Add($"end {CutsceneTests.Name(actor)}");

        protected override void SetTime(SceneObject? actor, float time, float delta) => log.Add($"set {time:0.00}");

        protected override void ReverseTrigger(SceneObject? actor) => log.Add($"undo {CutsceneTests.Name(actor)}");

        protected override void ReverseEnd(SceneObject? actor) => log.Add($"reopen {CutsceneTests.Name(actor)}");

        protected override void Stop(SceneObject? actor) => log.Add($"stop {CutsceneTests.Name(actor)}");
    }
}
