namespace Plumora.Engine;

/// <summary>Notes which file each name comes from, and tells of one that stands twice. The first holds.</summary>
public sealed class ContentNames(string complaint)
{
    private readonly Dictionary<string, string> m_files = [];

    public bool Add(string name, string file)
    {
        if (m_files.TryAdd(name, file))
            return true;
        Log.Error($"{complaint}{name}, in {m_files[name]} and in {file}");
        return false;
    }

    public void Clear() => m_files.Clear();
}
