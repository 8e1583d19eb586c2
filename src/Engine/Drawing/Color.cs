using System.Globalization;
using System.Numerics;

namespace Plumora.Engine;

/// <summary>A colour with straight (not premultiplied) opacity; parts run from 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(1, 1, 1, 0);

    /// <summary>"#rrggbb" or "#rrggbbaa", with or without the sign.</summary>
    public static Color FromHex(string hex)
    {
        var digits = hex.AsSpan().TrimStart('#');
        uint value = uint.Parse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        if (digits.Length == 6)
            value = value << 8 | 0xFF;
        return new Color((value >> 24) / 255f, (value >> 16 & 255) / 255f, (value >> 8 & 255) / 255f, (value & 255) / 255f);
    }

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public Vector4 ToVector() => new(R, G, B, A);

    public static Color FromVector(Vector4 value) => new(value.X, value.Y, value.Z, value.W);

    public static Color Lerp(Color from, Color to, float t) =>
        FromVector(Vector4.Lerp(from.ToVector(), to.ToVector(), t));

    public static Color operator *(Color left, Color right) =>
        new(left.R * right.R, left.G * right.G, left.B * right.B, left.A * right.A);

    /// <summary>Eight bits a part, red lowest, with the colour multiplied by its opacity: what a vertex carries.</summary>
    public uint ToPremultiplied(float opacity = 1)
    {
        float a = Math.Clamp(A * opacity, 0, 1);
        float scale = a * 255;
        return (uint)(Math.Clamp(R, 0, 1) * scale + 0.5f)
            | (uint)(Math.Clamp(G, 0, 1) * scale + 0.5f) << 8
            | (uint)(Math.Clamp(B, 0, 1) * scale + 0.5f) << 16
            | (uint)(scale + 0.5f) << 24;
    }
}
