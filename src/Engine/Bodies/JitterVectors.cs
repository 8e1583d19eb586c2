using System.Numerics;
using Jitter2.LinearMath;

namespace Plumora.Engine;

internal static class JitterVectors
{
    public static JVector ToJitter(this Vector3 from) => new(from.X, from.Y, from.Z);

    public static JQuaternion ToJitter(this Quaternion from) => new(from.X, from.Y, from.Z, from.W);

    public static Vector3 ToVector(this JVector from) => new(from.X, from.Y, from.Z);

    public static Quaternion ToRotation(this JQuaternion from) => new(from.X, from.Y, from.Z, from.W);
}
