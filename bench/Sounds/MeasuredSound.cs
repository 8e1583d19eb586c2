using System.Numerics;
using Plumora.Engine;

namespace Plumora.Bench;

/// <summary>A sound in numbers: how loud, how near to clipping, how bright.</summary>
internal sealed class MeasuredSound
{
    public const int Window = 1024;
    private const float Bright = 6000;
    private const float Clear = 2000;
    private const int SliceSeconds = 9;
    private const double HighOctave = 8000;

    public MeasuredSound(string name, byte[] bytes, int ears)
    {
        Name = name;
        float[][] rows = new float[ears][];
        int length = bytes.Length / 2 / ears;
        for (int ear = 0; ear < ears; ear++)
        {
            rows[ear] = new float[length];
            for (int i = 0; i < length; i++)
                rows[ear][i] = BitConverter.ToInt16(bytes, (i * ears + ear) * 2) / 32768f;
        }

        Samples = rows[0];
        Seconds = (float)length / AudioClip.SampleRate;
        Peak = rows.Max(static row => Engine.Loudness.Peak(row));
        float[] right = ears > 1 ? rows[1] : [];
        Loudness = Engine.Loudness.Measure(rows[0], right, ofWhole: ears > 1);
        Spectrum = ReadSpectrum();
        int slice = Math.Min(length, SliceSeconds * AudioClip.SampleRate);
        float[] slices = Enumerable.Range(0, length / slice)
            .Select(i => Engine.Loudness.Measure(rows[0].AsSpan(i * slice, slice), ears > 1 ? right.AsSpan(i * slice, slice) : default, ofWhole: true)).ToArray();
        (Calmest, Fullest) = (slices.Min(), slices.Max());
    }

    public string Name { get; }
    public float[] Samples { get; }
    public float Seconds { get; }
    public float Loudness { get; }
    public float Peak { get; }

    /// <summary>The balance point of the spectrum as an ear hears it, in cycles a second.</summary>
    public float Centre { get; private set; }

    /// <summary>How much of the energy lies where sounds get sharp.</summary>
    public float BrightShare { get; private set; }

    /// <summary>Decibels by which all above 2,000 cycles a second lies below the whole, as an ear hears it: a dull sound has little there.</summary>
    public float Clarity { get; private set; }

    /// <summary>Loudness of its calmest and its fullest nine seconds.</summary>
    public float Calmest { get; }

    public float Fullest { get; }

    /// <summary>Decibels by which the octave around 8,000 cycles a second lies below the strongest one.</summary>
    public float Sparkle { get; private set; }

    /// <summary>Strength by moment and frequency.</summary>
    public float[][] Spectrum { get; }

    private float[][] ReadSpectrum()
    {
        int step = Math.Max(Window / 4, Samples.Length / 400);
        var columns = new List<float[]>();
        double all = 0, weighted = 0, bright = 0, clear = 0;
        double[] octaves = new double[10];
        for (int at = 0; at < Samples.Length; at += step)
        {
            var column = new Complex[Window];
            for (int i = 0; i < Window && at + i < Samples.Length; i++)
                column[i] = Samples[at + i] * (0.5 - 0.5 * Math.Cos(2 * Math.PI * i / Window));
            Transform(column);
            float[] strength = new float[Window / 2];
            for (int i = 0; i < strength.Length; i++)
            {
                double frequency = (double)i * AudioClip.SampleRate / Window;
                double power = column[i].Real * column[i].Real + column[i].Imaginary * column[i].Imaginary;
                strength[i] = (float)Math.Sqrt(power);
                int octave = (int)Math.Round(Math.Log2(Math.Max(frequency, 20) / HighOctave)) + octaves.Length - 2;
                octaves[Math.Clamp(octave, 0, octaves.Length - 1)] += power;
                power *= Hearing(frequency);
                all += power;
                weighted += power * frequency;
                if (frequency > Bright)
                    bright += power;
                if (frequency > Clear)
                    clear += power;
            }

            columns.Add(strength);
        }

        Sparkle = (float)(10 * Math.Log10((octaves[^2] + 1e-12) / (octaves.Max() + 1e-12)));
        Centre = (float)(weighted / Math.Max(all, 1e-9));
        Clarity = (float)(10 * Math.Log10((clear + 1e-12) / (all + 1e-12)));
        BrightShare = (float)(bright / Math.Max(all, 1e-9));
        return [.. columns];
    }

    /// <summary>How much of a tone's power an ear takes in: the usual A curve.</summary>
    private static double Hearing(double frequency)
    {
        double f = frequency * frequency;
        double heard = 12194.0 * 12194 * f * f
            / ((f + 20.6 * 20.6) * Math.Sqrt((f + 107.7 * 107.7) * (f + 737.9 * 737.9)) * (f + 12194.0 * 12194));
        return heard * heard * 1.585;
    }

    private static void Transform(Complex[] values)
    {
        for (int i = 1, j = 0; i < values.Length; i++)
        {
            int bit = values.Length >> 1;
            for (; (j & bit) != 0; bit >>= 1)
                j ^= bit;
            j ^= bit;
            if (i < j)
                (values[i], values[j]) = (values[j], values[i]);
        }

        for (int size = 2; size <= values.Length; size <<= 1)
        {
            var turn = Complex.FromPolarCoordinates(1, -2 * Math.PI / size);
            for (int from = 0; from < values.Length; from += size)
            {
                var factor = Complex.One;
                for (int i = from; i < from + size / 2; i++, factor *= turn)
                {
                    var odd = values[i + size / 2] * factor;
                    (values[i], values[i + size / 2]) = (values[i] + odd, values[i] - odd);
                }
            }
        }
    }
}
