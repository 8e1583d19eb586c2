namespace Plumora.Backend.Storage;

/// <summary>A room that keeps something in tables of its own. It is found by itself.</summary>
public interface ITables
{
    /// <summary>Statements that make them unless they are there.</summary>
    string Tables { get; }
}
