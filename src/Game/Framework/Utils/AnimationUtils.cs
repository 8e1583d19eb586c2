using Plumora.Engine;

namespace Plumora.Game.Framework;

public static class AnimationUtils
{
    public static bool HasParameter(Animator? animator, string name) => animator != null && animator.HasParameter(name);
}

public static class UIUtils
{
    /// <summary>Whether the pointer, or the first touch, is over something of the interface.</summary>
    public static bool IsPointerOverUI => PointerRouter.Current.IsOverInterface;
}

public static class SkeletalAnimationExt
{
    /// <summary>
    /// Starts an animation and forgets who waited for an earlier one. The name that was started last this way goes on as it is.
    /// </summary>
    public static void PlayAnimation(this Figure figure, string name, bool loop, Action<TrackEntry>? onComplete = null) =>
        figure.PlayAnimation(name, loop, onComplete, null, true);

    public static void PlayAnimation(
        this Figure figure, string name, bool loop,
        Action<TrackEntry>? onComplete, Action<TrackEntry, FigureEvent>? onEvent, bool setupPose)
    {
        figure.Loop = loop;
        if (setupPose)
            figure.SetSetupPose();
        figure.ClearCompletedHandlers();
        figure.ClearEventHandlers();
        figure.Completed += onComplete;
        figure.EventRaised += onEvent;
        figure.AnimationName = name;
    }
}
