/*
 * Starts tweens on scene objects and drawables through the Tweens of their world. Movements of a
 * transform go through the private Start, which packs the transform with its read and write
 * functions and widens the value to the four components a Tween works with. Opacity and fill hand
 * closures to Value instead, and ColorTo passes the drawable itself. The start value is read when
 * the tween begins to run, not at the call, so a delayed movement sets out from wherever the
 * object is by then.
 */
using System.Numerics;

namespace Plumora.Engine;

/// <summary>The movements of scene objects; each answers the tween, so that options can follow.</summary>
public static class TweenExtensions
{
    public static Tween MoveLocal(this SceneObject moved, Vector3 to, float seconds) =>
        Start(moved, to, seconds, static t => t.LocalPosition, static (t, value) => t.LocalPosition = value);

    /// <summary>
    /// A single number fills all components, as SetFrom does, and only X is read back. The write
    /// keeps the present Y and Z, so movements along different axes can run at the same time.
    /// </summary>
    public static Tween MoveLocalX(this SceneObject moved, float to, float seconds) =>
        Start(moved, new Vector3(to), seconds, static t => new Vector3(t.LocalPosition.X),
            static (t, value) => t.LocalPosition = t.LocalPosition with { X = value.X });

    /// <summary>
    /// The number for Y also travels in value.X, because each component holds the same one.
    /// </summary>
    public static Tween MoveLocalY(this SceneObject moved, float to, float seconds) =>
        Start(moved, new Vector3(to), seconds, static t => new Vector3(t.LocalPosition.Y),
            static (t, value) => t.LocalPosition = t.LocalPosition with { Y = value.X });

    public static Tween MoveLocalZ(this SceneObject moved, float to, float seconds) =>
        Start(moved, new Vector3(to), seconds, static t => new Vector3(t.LocalPosition.Z),
            static (t, value) => t.LocalPosition = t.LocalPosition with { Z = value.X });

    /// <summary>To a place in the world.</summary>
    public static Tween Move(this SceneObject moved, Vector3 to, float seconds) =>
        Start(moved, to, seconds, static t => t.Position, static (t, value) => t.Position = value);

    /// <summary>Along joined cubic curves of four points each: start, end control, start control, end.</summary>
    public static Tween MovePath(this SceneObject moved, Vector3[] path, float seconds)
    {
        // Once the path is set, the tween writes only points of the path: it sets out from
        // path[0], not from where the object is, and the end value given here goes unused. At
        // least four points are needed; 8 make two curves, each taking half of the eased way.
        var tween = Start(moved, path[^1], seconds, static t => t.Position, static (t, value) => t.Position = value);
        // The array is kept, not copied, so changing it later changes a running movement.
        tween.FollowPath(path);
        return tween;
    }

    /// <summary>
    /// As MovePath, but the points are local positions instead of places in the world.
    /// </summary>
    public static Tween MoveLocalPath(this SceneObject moved, Vector3[] path, float seconds)
    {
        var tween = Start(moved, path[^1], seconds, static t => t.LocalPosition, static (t, value) => t.LocalPosition = value);
        tween.FollowPath(path);
        return tween;
    }

    /// <summary>
    /// The transform must be a UIRect. Otherwise the cast throws, and only when the tween first
    /// reads or writes, not at this call.
    /// </summary>
    public static Tween MoveAnchored(this SceneObject moved, Vector2 to, float seconds) =>
        Start(moved, new Vector3(to, 0), seconds, static t => new Vector3(((UIRect)t).AnchoredPosition, 0),
            static (t, value) => ((UIRect)t).AnchoredPosition = new Vector2(value.X, value.Y));

    public static Tween MoveAnchoredX(this SceneObject moved, float to, float seconds) =>
        Start(moved, new Vector3(to), seconds, static t => new Vector3(((UIRect)t).AnchoredPosition.X),
            static (t, value) => ((UIRect)t).AnchoredPosition = ((UIRect)t).AnchoredPosition with { X = value.X });

    public static Tween MoveAnchoredY(this SceneObject moved, float to, float seconds) =>
        Start(moved, new Vector3(to), seconds, static t => new Vector3(((UIRect)t).AnchoredPosition.Y),
            static (t, value) => ((UIRect)t).AnchoredPosition = ((UIRect)t).AnchoredPosition with { Y = value.X });

    public static Tween ScaleTo(this SceneObject moved, float to, float seconds) => moved.ScaleTo(new Vector3(to), seconds);

    public static Tween ScaleTo(this SceneObject moved, Vector3 to, float seconds) =>
        Start(moved, to, seconds, static t => t.LocalScale, static (t, value) => t.LocalScale = value);

    /// <summary>The turn about z, in degrees, the way the number goes.</summary>
    public static Tween RotateTo(this SceneObject moved, float to, float seconds) =>
        Start(moved, new Vector3(to), seconds, static t => new Vector3(t.LocalAngle), static (t, value) => t.LocalAngle = value.X);

    /// <summary>All three angles, in degrees, the way the numbers go.</summary>
    public static Tween RotateTo(this SceneObject moved, Vector3 to, float seconds) =>
        Start(moved, to, seconds, static t => t.LocalAngles, static (t, value) => t.LocalAngles = value);

    /// <summary>The opacity of everything on an object and below it.</summary>
    public static Tween FadeTo(this SceneObject faded, float to, float seconds)
    {
        // The group is found or added at the call, even if the tween is delayed, and the closures
        // hold on to this one.
        var group = faded.GetOrAdd<OpacityGroup>();
        return faded.World.Tweens.Value(faded, () => group.Opacity, to, seconds, now => group.Opacity = now);
    }

    /// <summary>The opacity of one picture, text or figure.</summary>
    public static Tween FadeTo(this Drawable faded, float to, float seconds) =>
        faded.World.Tweens.Value(faded.Object, () => faded.Opacity, to, seconds, now => faded.Opacity = now);

    /// <summary>
    /// The drawable serves as the target, so the functions can be static and need neither a closure
    /// nor an Access.
    /// </summary>
    public static Tween ColorTo(this Drawable tinted, Color to, float seconds) =>
        tinted.World.Tweens.Start(tinted.Object, tinted, seconds, to.ToVector(),
            static target => ((Drawable)target).Color.ToVector(),
            static (target, value) => ((Drawable)target).Color = Color.FromVector(value));

    public static Tween FillTo(this Picture filled, float to, float seconds) =>
        filled.World.Tweens.Value(filled.Object, () => filled.FillAmount, to, seconds, now => filled.FillAmount = now);

    /// <summary>Calls back once the seconds are over, unless the object goes before.</summary>
    public static Tween Delay(this SceneObject owner, float seconds, Action completed) =>
        owner.World.Tweens.Delay(owner, seconds, completed);

    /// <summary>
    /// With finish, a tween writes its end value and runs its completion; without it, the value
    /// stays where it is and the completion does not run.
    /// </summary>
    public static void StopTweens(this SceneObject moved, bool finish = false) => moved.World.Tweens.Cancel(moved, finish);

    /// <summary>
    /// The common way for movements of a transform. Tween hands its functions nothing but the
    /// target, so the target has to carry the transform and both accessors. The fourth component is
    /// 0 here and dropped in the write, so it does no harm that SetFrom fills it.
    /// </summary>
    private static Tween Start(
        SceneObject moved, Vector3 to, float seconds, Func<Transform, Vector3> read, Action<Transform, Vector3> write)
    {
        var access = new Access(moved.Transform, read, write);
        return moved.World.Tweens.Start(moved, access, seconds, new Vector4(to, 0),
            static target => new Vector4(((Access)target).Read(((Access)target).Place), 0),
            static (target, value) =>
                ((Access)target).Write(((Access)target).Place, new Vector3(value.X, value.Y, value.Z)));
    }

    /// <summary>
    /// Read and Write get Place as their argument, which lets callers pass static functions; one
    /// such record is made for each movement.
    /// </summary>
    private sealed record Access(Transform Place, Func<Transform, Vector3> Read, Action<Transform, Vector3> Write);
}
