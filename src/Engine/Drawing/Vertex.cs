using System.Numerics;
using System.Runtime.InteropServices;

namespace Plumora.Engine;

[StructLayout(LayoutKind.Sequential, Pack = 4)]
internal struct Vertex
{
    public Vector3 Position;
    public uint Color;
    public Vector2 Texture;

    public readonly Color Shown => Plumora.Engine.Color.FromVector(new Vector4(Color & 255, Color >> 8 & 255, Color >> 16 & 255, Color >> 24) / 255);
}

/// <summary>Neighbouring shapes that share a texture, a clip area and their way of mixing: one call to the graphics card.</summary>
internal readonly record struct DrawBatch(int FirstQuad, int QuadCount, ushort Page, ushort Clip, bool Cuts);

/// <summary>What one camera draws.</summary>
internal readonly record struct DrawPass(Camera Camera, Matrix4x4 ViewProjection, int FirstBatch, int BatchCount);

/// <summary>An upright area of the window in pixels from the lower left.</summary>
public readonly record struct ClipArea(Vector2 Min, Vector2 Max);

/// <summary>A drawn shape as a test can read it: its bounds in the world, its colour (multiplied by opacity), clip area, and whether it cuts a hole.</summary>
public readonly record struct DrawnShape(Vector3 Min, Vector3 Max, Color Color, ClipArea Clip, bool Cuts);
