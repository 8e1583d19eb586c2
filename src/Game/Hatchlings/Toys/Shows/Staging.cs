using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Writes a show as a list of what its actors do.</summary>
internal static class Staging
{
    private static readonly Curve s_soft = new((0, 0), (0.25f, 0.1f), (0.75f, 0.9f), (1, 1));

    public static ActorGroup AddGroup(this SceneObject cutscene, string name) => new SceneObject(name, cutscene).Add<ActorGroup>();

    /// <summary>A place, a turn or a size for an actor to come to.</summary>
    public static SceneObject AddMark(this SceneObject cutscene, string name, Vector3 place = default, float angle = 0, Vector3? scale = null)
    {
        var mark = new SceneObject(name, cutscene);
        mark.Transform.LocalPosition = place;
        mark.Transform.LocalAngle = angle;
        mark.Transform.LocalScale = scale ?? Vector3.One;
        return mark;
    }

    public static ActorGroup Plays(this ActorGroup group, float at, string animation, float seconds = 1, bool loop = false, bool isBelow = false)
    {
        group.AddItem(new PlaySkeletalAnimationEvent
        {
            StartTime = at, Duration = seconds, animationName = animation, loop = loop, isChildSkeleton = isBelow, dontStopOnEnd = true,
        });
        return group;
    }

    public static ActorGroup Goes(this ActorGroup group, float at, float seconds, TargetTransform to, Curve? curve = null)
    {
        group.AddItem(new TransformToAnimationEvent
        {
            StartTime = at, Duration = seconds, targetTransform = to, positionCurve = { isEnabled = true, curve = curve ?? Curve.Linear },
        });
        return group;
    }

    public static ActorGroup Turns(this ActorGroup group, float at, float seconds, SceneObject to)
    {
        group.AddItem(new TransformToAnimationEvent
        {
            StartTime = at, Duration = seconds, targetTransform = { transform = to }, rotationCurve = { isEnabled = true, curve = s_soft },
        });
        return group;
    }

    public static ActorGroup Scales(this ActorGroup group, float at, float seconds, SceneObject to, Curve curve)
    {
        group.AddItem(new TransformToAnimationEvent
        {
            StartTime = at, Duration = seconds, targetTransform = { transform = to }, scaleCurve = { isEnabled = true, curve = curve },
        });
        return group;
    }

    public static ActorGroup Sounds(this ActorGroup group, float at, string audioEvent)
    {
        group.AddItem(new AudioCutsceneEvent { StartTime = at, m_audioEvent = audioEvent });
        return group;
    }

    public static ActorGroup Bursts(this ActorGroup group, float at, string effect, Vector3 offset)
    {
        group.AddItem(new ParticleCutsceneEvent { StartTime = at, m_effect = effect, m_offset = offset });
        return group;
    }

    public static ActorGroup Says(this ActorGroup group, float at, float seconds, string textId)
    {
        group.AddItem(new HatchlingSpeechBubbleEvent { StartTime = at, Duration = seconds, text = textId });
        return group;
    }

    private static void AddItem(this ActorGroup group, CutsceneItem item) => new SceneObject(item.GetType().Name, group.Object).Add(item);
}
