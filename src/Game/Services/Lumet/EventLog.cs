using System.Text;
using Plumora.Engine;

namespace Lumet;

/// <summary>The newest lines of what the services would be told, in a file of this device. Written when the game rests or ends.</summary>
internal sealed class EventLog
{
    private const string FileName = "events.txt";
    private const int MaxLines = 2000;

    private readonly Queue<string> m_lines =
        new(Encoding.UTF8.GetString(ServicesFile.ReadBytes(FileName) ?? []).Split('\n', StringSplitOptions.RemoveEmptyEntries));

    private bool m_isChanged;

    public EventLog() => Application.Suspending += Write;

    public static EventLog Current => World.Current.Slot<EventLog>();

    public void Add(string name, IReadOnlyDictionary<string, string> values)
    {
        var line = new StringBuilder($"{World.Current.Time.UtcNow:yyyy-MM-dd HH:mm:ss} {name}");
        foreach (var (key, value) in values)
            line.Append(' ').Append(key).Append('=').Append(value.ReplaceLineEndings(" "));
        m_lines.Enqueue(line.ToString());
        if (m_lines.Count > MaxLines)
            m_lines.Dequeue();
        m_isChanged = true;
    }

    public void Write()
    {
        if (m_isChanged)
            ServicesFile.Write(FileName, Encoding.UTF8.GetBytes(string.Join('\n', m_lines)));
        m_isChanged = false;
    }
}
