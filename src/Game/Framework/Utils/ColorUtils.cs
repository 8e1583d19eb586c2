using Plumora.Engine;

namespace Plumora.Game.Framework;

public static class ColorUtils
{
    private const float PartScale = 0.003921569f;

    public static Color ChangeAlpha(Color color, float alpha) => color with { A = alpha };

    /// <summary>Red in the lowest byte, opacity in the highest.</summary>
    public static Color FromUInt(uint value) => new(
        (value & 255) * PartScale, (value >> 8 & 255) * PartScale, (value >> 16 & 255) * PartScale, (value >> 24) * PartScale);
}
