using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Brings the actor from wherever it is to a target, which may move. Each curve tells how much of the way is done.</summary>
public sealed class TransformToAnimationEvent : CutsceneAction
{
    public TargetTransform targetTransform = new();
    public EnabledAnimationCurve positionCurve = new();
    public EnabledAnimationCurve rotationCurve = new();
    public EnabledAnimationCurve scaleCurve = new();

    private readonly Dictionary<SceneObject, StartTransform> actorStartMap = [];
    private SceneObject? target;

    public SceneObject? Target => target ??= targetTransform.GetTarget();

    /// <summary>What becomes of the actor when the cutscene is stopped on the way.</summary>
    public RevertMode RuntimeRevertMode { get; set; } = RevertMode.Finalize;

    public enum RevertMode
    {
        /// <summary>It goes back to where it was.</summary>
        Revert,

        /// <summary>It stays.</summary>
        Finalize,
    }

    public StartTransform GetStartTransform(SceneObject actor)
    {
        if (!actorStartMap.TryGetValue(actor, out var start))
            actorStartMap[actor] = start = new StartTransform();
        return start;
    }

    protected override void Trigger(SceneObject? actor)
    {
        if (actor == null)
            return;
        target = null;
        var start = GetStartTransform(actor);
        start.startPosition = actor.Transform.Position;
        start.startRotation = actor.Transform.Rotation;
        start.startScale = actor.Transform.LocalScale;
    }

    protected override void UpdateTime(SceneObject? actor, float time, float delta) => SetTime(actor, time, delta);

    protected override void SetTime(SceneObject? actor, float time, float delta)
    {
        if (actor == null || Target is not { } to || !actorStartMap.TryGetValue(actor, out var start))
            return;
        float part = Duration > 0 ? time / Duration : 1;
        if (positionCurve.isEnabled)
            actor.Transform.Position = Vector3.Lerp(start.startPosition, to.Transform.Position, positionCurve.curve.Evaluate(part));
        if (rotationCurve.isEnabled)
            actor.Transform.Rotation = SlerpBeyond(start.startRotation, to.Transform.Rotation, rotationCurve.curve.Evaluate(part));
        if (scaleCurve.isEnabled)
            actor.Transform.LocalScale = Vector3.Lerp(start.startScale, to.Transform.LocalScale, scaleCurve.curve.Evaluate(part));
    }

    protected override void ReverseTrigger(SceneObject? actor)
    {
        if (actor is not { IsAlive: true } || !actorStartMap.TryGetValue(actor, out var start))
            return;
        if (positionCurve.isEnabled)
            actor.Transform.Position = start.startPosition;
        if (rotationCurve.isEnabled)
            actor.Transform.Rotation = start.startRotation;
        if (scaleCurve.isEnabled)
            actor.Transform.LocalScale = start.startScale;
    }

    protected override void Stop(SceneObject? actor)
    {
        if (RuntimeRevertMode == RevertMode.Revert)
            ReverseTrigger(actor);
        actorStartMap.Clear();
    }

    /// <summary>Also before the start and past the end, where the curve overshoots.</summary>
    private static Quaternion SlerpBeyond(Quaternion from, Quaternion to, float part)
    {
        var turn = Quaternion.Concatenate(Quaternion.Inverse(from), to);
        if (turn.W < 0)
            turn = -turn;
        float half = MathF.Acos(Math.Clamp(turn.W, -1, 1));
        if (half < 1e-4f)
            return to;
        var axis = Vector3.Normalize(new Vector3(turn.X, turn.Y, turn.Z));
        return Quaternion.Concatenate(from, Quaternion.CreateFromAxisAngle(axis, 2 * half * part));
    }

    public sealed class StartTransform
    {
        public Vector3 startPosition;
        public Quaternion startRotation = Quaternion.Identity;
        public Vector3 startScale = Vector3.One;
    }
}

/// <summary>How a movement runs over 0 to 1, if at all.</summary>
public sealed class EnabledAnimationCurve
{
    public bool isEnabled;
    public Curve curve = Curve.Linear;
}
