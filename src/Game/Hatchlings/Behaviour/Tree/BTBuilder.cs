namespace GameBT;

/// <summary>
/// Writes a tree as one chain of calls. A call that adds a composite answers a builder within it, and <see cref="End"/> climbs out
/// again.
/// </summary>
public sealed partial class BTBuilder(BehaviourTree tree, Composite? parent = null, BTBuilder? parentBuilder = null)
{
    public BehaviourTree Tree => tree;

    /// <summary>The composite that was added last; for the first builder, the root.</summary>
    public Composite? Node { get; private set; }

    /// <summary>The builder around this one; none around the first.</summary>
    public BTBuilder End => parentBuilder!;

    public BTBuilder Sequence(string? name = null) => Open(new Sequence(Title("Sequence", name)));

    public BTBuilder Selector(string? name = null) => Open(new Selector(Title("Selector", name)));

    public BTBuilder RandomSelector(string? name = null) => Open(new RandomSelector(Title("RandomSelector", name)));

    public BTBuilder WeightedRandomSelector(string? name = null) =>
        Open(new WeightedRandomSelector(Title("WeightedRandomSelector", name)));

    public BTBuilder ActiveSelector(string? name = null) => Open(new ActiveSelector(Title("ActiveSelector", name)));

    /// <summary>With the last flag, children that have ended are ticked again.</summary>
    public BTBuilder Parallel(
        Parallel.Policy successPolicy, Parallel.Policy failPolicy, string? name = null, bool tickTerminated = false) =>
        Open(new Parallel(Title("Parallel", name), successPolicy, failPolicy, tickTerminated));

    public BTBuilder Wrapper(string? name, Action? onInitialize, Action<Status>? onTerminate) =>
        Open(new Wrapper(Title("Wrapper", name)) { onInitialize = onInitialize, onTerminate = onTerminate });

    public BTBuilder Repeat(int countMin, int countMax = 0, string? name = null) =>
        Open(new Repeat(Title("Repeat", name), countMin, countMax));

    public BTBuilder Restarter(string? name = null) => Open(new Restarter(Title("Restarter", name)));

    /// <summary>Of the composite that this builder adds to: right behind its opening, of the new one.</summary>
    public BTBuilder SetParentWeight(float weight)
    {
        parent!.SetWeight(weight);
        return this;
    }

    public BTBuilder SetParentEnabled(bool enabled)
    {
        parent!.Enabled = enabled;
        return this;
    }

    /// <summary>Lets somebody else add nodes here.</summary>
    public BTBuilder SubTree(Action<BTBuilder> subTreeBuilder)
    {
        subTreeBuilder(this);
        return this;
    }

    private static string Title(string type, string? name) => string.IsNullOrEmpty(name) ? type : type + "_" + name;

    private BTBuilder Open(Composite composite)
    {
        Node = composite;
        Attach(composite);
        return new BTBuilder(tree, composite, this);
    }

    private void Attach(Behaviour node)
    {
        node.Tree = tree;
        parent?.AddChild(node);
    }
}
