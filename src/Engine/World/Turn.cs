using System.Numerics;

namespace Plumora.Engine;

/// <summary>Between angles in degrees, which turn about z, then x, then y, and rotations.</summary>
public static class Turn
{
    private const float ToRadians = MathF.PI / 180;

    public static Quaternion FromAngles(Vector3 angles)
    {
        if (angles == Vector3.Zero)
            return Quaternion.Identity;
        return Quaternion.CreateFromYawPitchRoll(angles.Y * ToRadians, angles.X * ToRadians, angles.Z * ToRadians);
    }

    public static Vector3 ToAngles(Quaternion rotation)
    {
        var matrix = Matrix4x4.CreateFromQuaternion(rotation);
        float x = MathF.Asin(Math.Clamp(-matrix.M32, -1, 1));
        // Looking straight up or down, the turns about y and z are one: z takes it all.
        bool isUpright = MathF.Abs(matrix.M32) > 0.99999f;
        float y = isUpright ? 0 : MathF.Atan2(matrix.M31, matrix.M33);
        float z = isUpright ? MathF.Atan2(-matrix.M21, matrix.M11) : MathF.Atan2(matrix.M12, matrix.M22);
        return new Vector3(x, y, z) / ToRadians;
    }
}
