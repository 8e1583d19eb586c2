using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>The actor's figure plays an animation.</summary>
public sealed class PlaySkeletalAnimationEvent : CutsceneAction
{
    public string animationName = "";
    public bool loop;

    /// <summary>The figure is one below the actor.</summary>
    public bool isChildSkeleton;

    public bool flipX;
    public bool resetPoseOnStart;
    public bool dontStopOnEnd;

    public Figure? GetSkeletonAnimation(SceneObject? actor) => isChildSkeleton ? actor?.GetBelow<Figure>() : actor?.Get<Figure>();

    /// <summary>-1 when the actor can't play it.</summary>
    public float GetAnimationDuration() =>
        GetSkeletonAnimation(Group?.Actor)?.Data?.FindAnimation(animationName)?.Length ?? -1;

    protected override void Trigger(SceneObject? actor)
    {
        if (FindPlayer(actor) is not { } figure)
            return;
        var entry = figure.SetAnimation(0, animationName, loop);
        figure.IsFlipped = flipX;
        if (resetPoseOnStart)
            figure.SetSetupPose();
        if (!loop && entry.Length < Duration)
            Duration = entry.Length;
    }

    protected override void End(SceneObject? actor)
    {
        if (dontStopOnEnd || GetSkeletonAnimation(actor) is not { } figure || figure.GetCurrent(0) is not { } entry || entry.Name != animationName)
            return;
        entry.Loop = false;
        entry.Time = entry.Length;
        figure.IsFlipped = false;
    }

    protected override void SetTime(SceneObject? actor, float time, float delta)
    {
        if (time < 0 || FindPlayer(actor) is not { } figure)
            return;
        var entry = figure.GetCurrent(0);
        if (entry?.Name != animationName)
            entry = figure.SetAnimation(0, animationName, loop);
        entry.Time = Math.Min(time, loop ? Duration : entry.Length);
        figure.IsFlipped = flipX;
    }

    protected override void ReverseTrigger(SceneObject? actor) => SetTime(actor, 0, 0);

    protected override void ReverseEnd(SceneObject? actor) => SetTime(actor, Duration, 0);

    private Figure? FindPlayer(SceneObject? actor) => animationName.Length > 0 ? GetSkeletonAnimation(actor) : null;
}
