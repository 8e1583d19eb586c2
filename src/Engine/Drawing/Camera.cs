using System.Numerics;

namespace Plumora.Engine;

/// <summary>
/// Looks along its object's z axis and shows the world's objects of its layers; the interface has a camera of its own. Screen
/// points are pixels of the game area from its lower left corner, as the pointer's are.
/// </summary>
public sealed class Camera : Component
{
    private const float Near = 0.05f;

    /// <summary>A flat camera shows the same size at every depth; otherwise <see cref="FieldOfView"/> counts.</summary>
    public bool IsPerspective { get; set; }

    /// <summary>World units from the middle to the upper edge of the game area; 0 shows what the interface covers.</summary>
    public float HalfHeight { get; set; }

    /// <summary>Degrees from the lower to the upper edge.</summary>
    public float FieldOfView { get; set; } = 60;

    /// <summary>One bit for each object layer that is shown.</summary>
    public uint LayerMask { get; set; } = uint.MaxValue;

    /// <summary>Cameras draw in this order, the last on top.</summary>
    public int Order { get; set; }

    /// <summary>Draws into this picture instead of the window.</summary>
    public CameraPicture? Target { get; set; }

    /// <summary>What a target is filled with before anything is drawn into it.</summary>
    public Color Background { get; set; } = Color.Clear;

    /// <summary>
    /// Shows the world: the running camera tagged "MainCamera", else the first that draws to the window. In a scene without one
    /// it is the interface's.
    /// </summary>
    public static Camera Main => World.Current.Slot<Cameras>().Main;

    /// <summary>
    /// The flat camera that shows the interface, and what is lifted to its drawing layers, in every scene. Where no other draws
    /// to the window, it shows the world as well.
    /// </summary>
    public static Camera Interface => World.Current.Slot<Cameras>().Interface;

    /// <summary>The half height that counts now.</summary>
    public float ShownHalfHeight => HalfHeight > 0 ? HalfHeight : World.Screen.Units.Y / 2 * World.Screen.WorldPerUnit;

    /// <summary>Pixels in x and y, distance from the camera in z.</summary>
    public Vector3 WorldToScreen(Vector3 world) => WorldToViewport(world) * new Vector3(ScreenSize, 1);

    /// <summary>0 to 1 over the game area in x and y, distance from the camera in z.</summary>
    public Vector3 WorldToViewport(Vector3 world)
    {
        float distance = Vector3.Transform(world, View).Z;
        var point = Vector4.Transform(world, ViewProjection);
        float w = MathF.Abs(point.W) < 1e-6f ? 1e-6f : point.W;
        return new Vector3(point.X / w * 0.5f + 0.5f, point.Y / w * 0.5f + 0.5f, distance);
    }

    /// <summary>The point under a pixel on the world's plane of this depth.</summary>
    public Vector3 ScreenToWorld(Vector2 pixels, float z = 0) => ViewportToWorld(pixels / ScreenSize, z);

    public Vector3 ViewportToWorld(Vector2 viewport, float z = 0)
    {
        var ray = ViewportRay(viewport);
        return MathF.Abs(ray.Direction.Z) < 1e-6f ? ray.Origin : ray.At((z - ray.Origin.Z) / ray.Direction.Z);
    }

    public Ray ScreenRay(Vector2 pixels) => ViewportRay(pixels / ScreenSize);

    /// <summary>Through what is under the pointer.</summary>
    public Ray PointerRay => ScreenRay(World.Input.PointerPosition);

    /// <summary>Draws once into its target now, running or not. Without a window nothing is drawn.</summary>
    public void Render() => World.Slot<ScreenReader>().Render?.Invoke(this);

    /// <summary>
    /// For a camera that doesn't run: has other threads paint what it would see, and answers whether nothing is missing any more. Who asks
    /// frame by frame until then, before <see cref="Render"/>, spares that a jerk.
    /// </summary>
    public bool Prepare() => World.Slot<ScreenReader>().PrepareView?.Invoke(this) ?? true;

    /// <summary>From the world to the game area, which runs from -1 to 1.</summary>
    internal Matrix4x4 ViewProjection => View * Projection;

    internal Matrix4x4 View => Matrix4x4.Invert(Transform.WorldMatrix, out var view) ? view : Matrix4x4.Identity;

    protected internal override void OnEnabled() => World.Slot<Cameras>().Add(this);

    protected internal override void OnDisabled() => World.Slot<Cameras>().Remove(this);

    private Vector2 ScreenSize =>
        Target != null ? new Vector2(Target.Width, Target.Height) : new Vector2(World.Screen.Width, World.Screen.Height);

    /// <summary>World units from the middle to the upper edge, one unit before the camera.</summary>
    internal float HalfHeightAtOne => IsPerspective ? MathF.Tan(FieldOfView * MathF.PI / 360) : ShownHalfHeight;

    /// <summary>From the world to the whole window, in which the game area is a part.</summary>
    internal Matrix4x4 WindowProjection
    {
        get
        {
            if (Target != null)
                return ViewProjection;
            var screen = World.Screen;
            var part = new Vector2(screen.Width, screen.Height) / screen.WindowSize;
            var shift = (screen.AreaOrigin * 2 + new Vector2(screen.Width, screen.Height)) / screen.WindowSize - Vector2.One;
            var toWindow = Matrix4x4.CreateScale(part.X, part.Y, 1);
            toWindow.M41 = shift.X;
            toWindow.M42 = shift.Y;
            return ViewProjection * toWindow;
        }
    }

    private Matrix4x4 Projection
    {
        get
        {
            var size = ScreenSize;
            float aspect = size.X / size.Y;
            float half = HalfHeightAtOne;
            var projection = Matrix4x4.CreateScale(1 / (half * aspect), 1 / half, IsPerspective ? 1 : 0);
            if (!IsPerspective)
            {
                projection.M43 = 0.5f;
                return projection;
            }

            projection.M34 = 1;
            projection.M43 = -Near;
            projection.M44 = 0;
            return projection;
        }
    }

    private Ray ViewportRay(Vector2 viewport)
    {
        var size = ScreenSize;
        var across = (viewport * 2 - Vector2.One) * new Vector2(size.X / size.Y, 1);
        var matrix = Transform.WorldMatrix;
        if (!IsPerspective)
        {
            var origin = Vector3.Transform(new Vector3(across * HalfHeightAtOne, 0), matrix);
            return new Ray(origin, Vector3.Normalize(Vector3.TransformNormal(Vector3.UnitZ, matrix)));
        }

        var direction = Vector3.TransformNormal(new Vector3(across * HalfHeightAtOne, 1), matrix);
        return new Ray(matrix.Translation, Vector3.Normalize(direction));
    }
}

public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;
}
