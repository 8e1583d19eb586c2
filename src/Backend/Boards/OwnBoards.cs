namespace Plumora.Backend.Boards;

/// <summary>Where a player stands and has stood. Screens go on asking for old boards.</summary>
internal sealed class OwnBoards
{
    private const int Most = 60;

    public List<Entry> entries = [];

    public string? Find(string id) => entries.FindLast(entry => entry.id == id)?.board;

    public void Add(string id, string board)
    {
        entries.Add(new Entry { id = id, board = board });
        if (entries.Count > Most)
            entries.RemoveAt(0);
    }

    internal sealed class Entry
    {
        public string id = "";
        public string board = "";
    }
}
