using Plumora.Engine;
using SkiaSharp;

namespace Plumora.Bench;

/// <summary>A picture of all sounds: the waveform above, what it is made of below, deep tones at the bottom.</summary>
internal sealed class SoundPicture
{
    private const int Width = 230;
    private const int Height = 150;
    private const int Columns = 7;

    private static readonly SKTypeface s_typeface =
        SKTypeface.FromFile(Path.Combine(ContentFiles.Default.Root, "fonts", "Baloo2-ExtraBold.ttf")) ?? SKTypeface.Default;

    private readonly List<MeasuredSound> m_sounds = [];

    public void Add(MeasuredSound sound) => m_sounds.Add(sound);

    public void Save(string path)
    {
        int columns = Math.Min(Columns, Math.Max(1, m_sounds.Count));
        int rows = (m_sounds.Count + columns - 1) / columns;
        using var bitmap = new SKBitmap(columns * Width, Math.Max(1, rows) * Height);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.White);
            for (int i = 0; i < m_sounds.Count; i++)
                Draw(canvas, m_sounds[i], i % columns * Width, i / columns * Height);
        }

        using var file = File.Create(path);
        bitmap.Encode(file, SKEncodedImageFormat.Png, 90);
    }

    private static void Draw(SKCanvas canvas, MeasuredSound sound, int left, int top)
    {
        using var paint = new SKPaint { Color = new SKColor(0x3F, 0x9B, 0xE8), IsAntialias = true };
        using var font = new SKFont(s_typeface, 14);
        const int Inner = Width - 10, Wave = 50, Spectrum = 76;
        for (int x = 0; x < Inner; x++)
        {
            int from = (int)((long)x * sound.Samples.Length / Inner), to = (int)((long)(x + 1) * sound.Samples.Length / Inner);
            float low = 0, high = 0;
            for (int i = from; i < to; i++)
                (low, high) = (Math.Min(low, sound.Samples[i]), Math.Max(high, sound.Samples[i]));
            float middle = top + 16 + Wave / 2;
            canvas.DrawLine(left + x, middle - high * Wave / 2, left + x, middle - low * Wave / 2 + 0.5f, paint);
        }

        float loudest = sound.Spectrum.Max(column => column.Max()) + 1e-9f;
        for (int x = 0; x < Inner; x++)
        {
            float[] column = sound.Spectrum[x * sound.Spectrum.Length / Inner];
            for (int y = 0; y < Spectrum; y++)
            {
                // Each eighth of the height is an octave.
                double bin = column.Length * Math.Pow(2, -8.0 * y / Spectrum);
                double decibels = 20 * Math.Log10(column[Math.Clamp((int)bin, 0, column.Length - 1)] / loudest + 1e-6);
                byte dark = (byte)Math.Clamp(255 - 255 * Math.Max(0, 1 + decibels / 60), 0, 255);
                paint.Color = new SKColor(255, dark, (byte)(dark / 2 + 127));
                if (dark < 250)
                    canvas.DrawRect(left + x, top + 70 + y, 1, 1, paint);
            }
        }

        paint.Color = SKColors.Black;
        string title = $"{sound.Name} {sound.Loudness:0}";
        font.Size *= Math.Min(1, Inner / font.MeasureText(title));
        canvas.DrawText(title, left, top + 12, SKTextAlign.Left, font, paint);
    }
}
