using Microsoft.Win32.SafeHandles;

namespace Plumora.Engine;

/// <summary>
/// Samples of a piece of music, which take 20 megabytes: they lie on the disk. Their file loses its name as soon as it is open, so it goes
/// with the program, however that ends.
/// </summary>
public sealed class LongSound
{
    private readonly SafeFileHandle? m_file;

    // Where the disk takes nothing.
    private readonly MemoryStream? m_memory;

    public LongSound(AudioClip clip, string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            string path = Path.Combine(folder, Path.GetRandomFileName());
            m_file = File.OpenHandle(path, FileMode.CreateNew, FileAccess.ReadWrite, FileShare.Delete);
            File.Delete(path);
            clip.Render(piece =>
            {
                RandomAccess.Write(m_file, piece, Length);
                Length += piece.Length;
            });
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            m_file?.Dispose();
            m_file = null;
            m_memory = new MemoryStream();
            clip.Render(m_memory.Write);
            Length = (int)m_memory.Length;
        }
    }

    /// <summary>In bytes.</summary>
    public int Length { get; private set; }

    public void Read(int from, Span<byte> piece)
    {
        if (m_memory != null)
        {
            m_memory.GetBuffer().AsSpan(from, piece.Length).CopyTo(piece);
            return;
        }

        try
        {
            RandomAccess.Read(m_file!, piece, from);
        }
        catch (IOException)
        {
            piece.Clear();
        }
    }
}
