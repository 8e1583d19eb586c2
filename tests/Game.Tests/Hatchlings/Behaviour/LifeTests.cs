using System.Diagnostics;
using System.Numerics;

namespace Plumora.Game.Hatchlings;

public sealed class LifeTests(ITestOutputHelper output) : IDisposable
{
    private readonly GameStage m_stage = new();

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void Watch()
    {
        m_stage.Begin();
        var room = new TestRoom();
        room.AddBox("Box", new Vector3(-2, 0, -10), 2);
        room.AddBox("Chest", new Vector3(2, 0, -10.5f), 1);
        room.AddShow("Drum", new Vector3(0, 0, -9));
        room.AddShow("Slide", new Vector3(2.2f, 0, -13), "LAUGH");
        string[] tempers = ["bold", "dreamy", "grumpy", "curious"];
        for (int i = 0; i < 6; i++)
            room.Add("h" + i, tempers[i % 4]);
        room.Open();
        var watch = new LifeWatch(room.Sim);
        string last = "";
        var time = Stopwatch.StartNew();
        for (int i = 0; i < 60 * 3600; i++)
        {
            m_stage.World.Step();
            watch.Look();
            var h3 = room.Hatchlings[3];
            string leaf = LifeWatch.LeafOf(h3.Tree!.Root) + " on " + h3.IsOnDecoration + " " + h3.Transform.Position + h3.Get<Plumora.Engine.Walker>()!.MovesObject + h3.Get<Plumora.Engine.Body>()!.IsKinematic;
            if (m_stage.World.Time.Time is > 430 and < 460 && leaf != last)
                output.WriteLine(m_stage.World.Time.Time + " " + (last = leaf));
        }

        output.WriteLine($"{time.Elapsed.TotalSeconds:0.0} s");
        output.WriteLine(string.Join("\n", watch.Faults));
        output.WriteLine(string.Join("\n", watch.Log));
        output.WriteLine(string.Join("  ", watch.Deeds));
        output.WriteLine(string.Join("\n", m_stage.Errors.Distinct().Take(20)));
        output.WriteLine(string.Join("\n", m_stage.Warnings.Distinct().Take(20)));
        output.WriteLine(string.Join("\n", room.Sim.OwnedResources.Select(r => $"{r.resource.Name} {r.debugLastOwner}")));
        Assert.Empty(watch.Faults);
    }
}
