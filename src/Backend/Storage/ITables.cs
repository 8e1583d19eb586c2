namespace Plumora.Backend.Storage;

/// <summary>A room that keeps something in tables of its own. It is found by itself.</summary>
public interface ITables
{
    /// <summary>
    /// Statements that make them unless they are there. The column "player", or else the first one, names to whom a row belongs: when a
    /// file is damaged, each of these is saved whole or not at all.
    /// </summary>
    string Tables { get; }

    /// <summary>Of these tables, without whose rows their owner is whole all the same. They may be saved in part.</summary>
    string[] Dispensable => [];
}
