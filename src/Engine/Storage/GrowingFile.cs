using System.Text;

namespace Plumora.Engine;

/// <summary>
/// A text that grows line by line and stays open, so that a line costs little and is there after a crash. When the disk takes no more, or
/// the file is as large as it may be, the rest is dropped: nobody's game should suffer from it. Any thread may write.
/// </summary>
public sealed class GrowingFile(IDataFiles files, string path, long maxBytes) : IDisposable
{
    private const string LastLine = "(No more is written here: the file is as large as it may be.)\n";

    private readonly Lock m_lock = new();
    private Stream? m_end;
    private long m_left = maxBytes;
    private bool m_isOver;

    public void Add(string text)
    {
        lock (m_lock)
        {
            if (m_isOver)
                return;
            byte[] bytes = Encoding.UTF8.GetBytes(text);
            m_left -= bytes.Length;
            try
            {
                m_end ??= Open();
                m_end.Write(m_left < 0 ? Encoding.UTF8.GetBytes(LastLine) : bytes);
                m_isOver = m_left < 0;
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or NotSupportedException)
            {
                m_isOver = true;
            }

            if (m_isOver)
                Close();
        }
    }

    public void Dispose()
    {
        lock (m_lock)
        {
            m_isOver = true;
            Close();
        }
    }

    private Stream Open()
    {
        files.MakeFolder(path[..path.LastIndexOf('/')]);
        return files.Append(path);
    }

    private void Close()
    {
        try
        {
            m_end?.Dispose();
        }
        catch (IOException)
        {
            // What a full disk didn't take is lost either way.
        }

        m_end = null;
    }
}
