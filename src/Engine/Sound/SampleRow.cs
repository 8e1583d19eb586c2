using System.Runtime.InteropServices;

namespace Plumora.Engine;

/// <summary>
/// Samples while a sound is being made. A piece of music takes a hundred megabytes for a moment, which would wait for the collector
/// much longer than that.
/// </summary>
internal sealed unsafe class SampleRow(int length) : IDisposable
{
    private float* m_first = (float*)NativeMemory.AllocZeroed((nuint)length, sizeof(float));

    public Span<float> All => new(m_first, m_first == null ? 0 : length);

    public void Dispose()
    {
        NativeMemory.Free(m_first);
        m_first = null;
    }
}
