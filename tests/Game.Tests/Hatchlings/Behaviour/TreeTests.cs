using GameBT;
using Plumora.Engine;
using Parallel = GameBT.Parallel;

namespace Plumora.Game.Hatchlings;

public sealed class TreeTests : IDisposable
{
    private readonly World m_world = new() { OnFault = (_, fault) => throw fault };
    private readonly List<string> m_told = [];

    public void Dispose() => m_world.Dispose();

    /// <summary>A leaf that ends as its letters say, one a tick: s, f or r. It tells how it begins and ends.</summary>
    private BTAction Leaf(string name, string results)
    {
        int tick = 0;
        return new BTAction(name)
        {
            onInitialize = () => m_told.Add(name),
            onTerminate = status => m_told.Add(name + "=" + status),
            onUpdate = () => results[Math.Min(tick++, results.Length - 1)] switch
            {
                's' => Status.Success,
                'f' => Status.Failure,
                _ => Status.Running,
            },
        };
    }

    private static BTBuilder Begin() => new(new BehaviourTree());

    private string Tick(Composite root, int times)
    {
        char[] results = Enumerable.Range(0, times).Select(_ => root.Tick().ToString()[0]).ToArray();
        return new string(results) + " " + string.Join(' ', m_told);
    }

    [Theory]
    [InlineData("Sequence", "s", "rs", "s", "RS a a=Success b b=Success c c=Success")]
    [InlineData("Sequence", "s", "f", "s", "F a a=Success b b=Failure")]
    [InlineData("Selector", "f", "rf", "s", "RS a a=Failure b b=Failure c c=Success")]
    [InlineData("Selector", "f", "f", "f", "F a a=Failure b b=Failure c c=Failure")]
    // The first is asked again on each tick, and takes over.
    [InlineData("ActiveSelector", "fs", "r", "s", "RS a a=Failure b a a=Success b=Aborted")]
    [InlineData("ActiveSelector", "f", "rf", "s", "RS a a=Failure b a a=Failure b=Failure c c=Success b=Aborted")]
    [InlineData("Repeat", "s", "s", "s", "RS a a=Success b b=Success c c=Success a a=Success b b=Success c c=Success")]
    [InlineData("Repeat", "s", "f", "s", "F a a=Success b b=Failure")]
    public void Each_kind_of_node_runs_its_children_in_its_own_way(string kind, string a, string b, string c, string expected)
    {
        var root = Begin();
        var inside = kind switch
        {
            "Sequence" => root.Sequence(),
            "Selector" => root.Selector(),
            "ActiveSelector" => root.ActiveSelector(),
            _ => root.Repeat(2),
        };
        inside.Action(Leaf("a", a)).Action(Leaf("b", b)).Action(Leaf("c", c));
        Assert.Equal(expected, Tick(root.Node!, expected.IndexOf(' ')));
    }

    [Theory]
    [InlineData(Parallel.Policy.All, Parallel.Policy.One, "rs", "s", "RS")]
    [InlineData(Parallel.Policy.All, Parallel.Policy.One, "r", "rf", "RF")]
    [InlineData(Parallel.Policy.One, Parallel.Policy.All, "f", "rs", "RS")]
    [InlineData(Parallel.Policy.One, Parallel.Policy.All, "f", "rf", "RF")]
    public void A_parallel_ends_by_its_policies_and_takes_all_with_it(
        Parallel.Policy success, Parallel.Policy fail, string a, string b, string expected)
    {
        var root = Begin();
        root.Parallel(success, fail).Action(Leaf("a", a)).Action(Leaf("b", b)).ActionRunning();
        root.Node!.Children[2].Enabled = false;
        Assert.StartsWith(expected, Tick(root.Node!, 2), StringComparison.Ordinal);
        Assert.DoesNotContain(root.Node!.Children, child => child.IsRunning);
    }

    [Fact]
    public void Weights_decide_how_often_a_child_is_drawn_and_each_is_tried_once()
    {
        var root = Begin();
        string drawn = "";
        int[] first = new int[4];
        var draw = root.WeightedRandomSelector();
        for (int i = 0; i < 4; i++)
        {
            int child = i;
            draw.Sequence().SetParentWeight(i).SetParentEnabled(i < 3).ActionFailure("", () => drawn += child);
        }

        const int Draws = 3000;
        for (int i = 0; i < Draws; i++)
        {
            drawn = "";
            Assert.Equal(Status.Failure, root.Node!.Tick());
            Assert.Equal("012", string.Concat(drawn.Order()));
            first[drawn[0] - '0']++;
        }

        Assert.Equal(2.0 / 3, first[2] / (double)Draws, 0.05);
        Assert.InRange(first[0], 0, 3);
    }

    [Fact]
    public void An_abort_reaches_what_runs_and_a_wrapper_hears_of_every_end()
    {
        var root = Begin();
        root.Restarter()
            .Condition(() => m_told.Count == 4)
            .Wrapper("", null, status => m_told.Add("wrapper=" + status)).Sequence().Action(Leaf("a", "s")).Action(Leaf("b", "r"));
        Assert.Equal("RR a a=Success b", Tick(root.Node!, 2));
        m_told.Add("now");
        root.Node!.Tick();
        Assert.Equal("now wrapper=Aborted b=Aborted a a=Success b", string.Join(' ', m_told[3..]));
        root.Node!.Abort();
        Assert.Equal("wrapper=Aborted b=Aborted", string.Join(' ', m_told[^2..]));
    }

    [Fact]
    public void Waits_and_cool_downs_count_game_time()
    {
        float wanted = 1;
        var root = Begin();
        root.Selector()
            .Sequence().Cooldown(2, 2, "Key", "Rest").Wait(() => wanted).End
            .ActionFailure();
        Assert.Equal(Status.Running, root.Node!.Tick());
        int waited = 0;
        for (; root.Node!.Tick() == Status.Running; waited++)
            m_world.Step();
        Assert.InRange(waited, 60, 62);
        int rested = waited;
        wanted = 0;
        for (; root.Node!.Tick() == Status.Failure; rested++)
            m_world.Step();
        Assert.InRange(rested, 120, 122);
        Assert.Equal(root.Tree.Blackboard.Get<float>("Key"), m_world.Time.Time);
    }

    [Fact]
    public void The_builder_names_nodes_by_kind_and_name()
    {
        var root = Begin();
        root.Sequence("Idle").Selector("").End.Condition(static () => true).Wait(1, "").ActionRunning("Sleep", 1, Status.Success).ActionSuccess()
            .Cooldown(1, 1, name: "Rest");
        Assert.Equal(["Selector", "Action_Condition_", "Action_Wait", "RunningOnce_Sleep", "Action_SUCCESS", "Action_Condition_Rest"],
            root.Node!.Children.Select(child => child.Name));
        Assert.Equal("Sequence_Idle", root.Node.Name);
        root.Tree.Root = root.Node;
        Assert.Same(root.Node.Children[2], root.Tree.FindByName("Action_Wait"));
        Assert.Null(root.Tree.FindByName("Wait"));
    }
}
