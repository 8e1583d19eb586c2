using System.Text;
using Plumora.Engine;

namespace Plumora.Bench;

/// <summary>Sound files that any player opens.</summary>
internal static class WaveFile
{
    public static void Write(string path, byte[] samples, int ears)
    {
        using var writer = new BinaryWriter(File.Create(path), Encoding.ASCII);
        writer.Write("RIFF"u8);
        writer.Write(36 + samples.Length);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)ears);
        writer.Write(AudioClip.SampleRate);
        writer.Write(AudioClip.SampleRate * ears * 2);
        writer.Write((short)(ears * 2));
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(samples.Length);
        writer.Write(samples);
    }
}
