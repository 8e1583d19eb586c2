using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Plumora.Engine;

/// <summary>Tells whether something is drawn as it was before.</summary>
internal static class Checksum
{
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static ulong Mix(ulong sum, ulong value)
    {
        sum = (sum ^ value) * 0x9E3779B97F4A7C15;
        return sum ^ sum >> 32;
    }

    public static ulong Mix<T>(ulong sum, ReadOnlySpan<T> values) where T : unmanaged
    {
        foreach (ulong part in MemoryMarshal.Cast<T, ulong>(values))
            sum = Mix(sum, part);
        return sum;
    }

    /// <summary>Of all that a camera sees. The versions tell textures apart that hold something else than before.</summary>
    public static ulong Of(DrawList list, in DrawPass pass, Func<ushort, int> versionOf)
    {
        ulong sum = Mix(pass.Camera.Background.ToPremultiplied(), [pass.ViewProjection]);
        for (int i = pass.FirstBatch; i < pass.FirstBatch + pass.BatchCount; i++)
        {
            var batch = list.Batches[i];
            sum = Mix(sum, (ulong)versionOf(batch.Page) << 17 | (ulong)batch.Page << 1 | (batch.Cuts ? 1ul : 0));
            sum = Mix(sum, [list.Clips[batch.Clip]]);
            for (int quad = batch.FirstQuad; quad < batch.FirstQuad + batch.QuadCount; quad++)
                sum = Mix<Vertex>(sum, list.VertexArray.AsSpan(list.Indices[quad * 6], 4));
        }

        return sum;
    }
}
