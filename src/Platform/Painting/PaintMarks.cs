namespace Plumora.Platform;

/// <summary>
/// Without a graphics card, the driver's threads tell by a small block of memory that they have painted a part. The driver may free
/// that block while the last thread is still letting go of it, which then writes into whatever lies there next. A mark keeps the
/// block until all threads have painted a later part: then none of them is at it any more.
/// </summary>
public sealed class PaintMarks(Func<nint> make, Action<nint> release) : IDisposable
{
    private readonly Queue<nint> m_marks = new();
    private int m_passed;

    /// <summary>After each part that the driver is to begin with.</summary>
    public void Add() => m_marks.Enqueue(make());

    /// <summary>After the last part of a frame. The frame before is on the screen, so its last part is painted, too.</summary>
    public void EndFrame()
    {
        Release(m_passed);
        Add();
        m_passed = m_marks.Count - 1;
    }

    public void Dispose() => Release(m_marks.Count);

    private void Release(int count)
    {
        for (int i = 0; i < count; i++)
            release(m_marks.Dequeue());
    }
}
