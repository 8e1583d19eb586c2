namespace Plumora.Bench;

/// <summary>Something to measure or to look at. A new class of this kind is found by itself.</summary>
internal abstract class Command(string name, string usage)
{
    public string Name { get; } = name;

    /// <summary>A line for each way to call it, beginning with the name.</summary>
    public string Usage { get; } = usage;

    /// <summary>The answer is the program's exit code.</summary>
    public abstract int Run(string[] args);

    protected int Misused()
    {
        Console.Error.WriteLine($"usage:\n{Usage}");
        return 2;
    }
}
