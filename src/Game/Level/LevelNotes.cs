namespace Plumora.Game.Level;

/// <summary>What events remember of one attempt at a level. It is stored with a win that still has to be booked.</summary>
public sealed class LevelNotes
{
    public Dictionary<string, long> values = [];

    public long? this[string name]
    {
        get => values.TryGetValue(name, out long value) ? value : null;
        set
        {
            if (value is { } known)
                values[name] = known;
            else
                values.Remove(name);
        }
    }
}
