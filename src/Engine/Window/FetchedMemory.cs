using System.Runtime.InteropServices;

namespace Plumora.Engine;

/// <summary>
/// A block of memory that another thread fetches from the system, which takes longer than a frame where it is as large as a texture.
/// Whoever then asks for about as much gets this one.
/// </summary>
internal sealed unsafe class FetchedMemory
{
    private const int PageBytes = 4096;

    // What is asked for may begin at a round address, and has a head of its own.
    private const int Spare = 2 * PageBytes;

    private readonly byte* m_first;
    private readonly Task m_fetching;

    public FetchedMemory(int bytes)
    {
        using (NativeHeap.KeepLargeTogether())
            m_first = (byte*)NativeMemory.Alloc((nuint)(bytes + Spare));
        m_fetching = Task.Run(() =>
        {
            for (int i = 0; i < bytes + Spare; i += PageBytes)
                m_first[i] = 0;
        });
    }

    public bool IsReady => m_fetching.IsCompleted;

    /// <summary>Makes something that asks for the block, on the thread that this one was made on.</summary>
    public T Use<T>(Func<T> make)
    {
        m_fetching.Wait();
        using (NativeHeap.KeepLargeTogether())
        {
            NativeMemory.Free(m_first);
            return make();
        }
    }
}
