using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>
/// Starts an animation by name and forgets the handlers of the one before, so that a character never reports the end of an
/// animation that an earlier caller started.
/// </summary>
public static class SkeletalAnimationExt
{
    public static void PlayAnimation(this Figure figure, string name, bool loop, Action<TrackEntry>? onCompleted = null) =>
        figure.PlayAnimation(name, loop, onCompleted, null, true);

    /// <summary>Starts anew also when the same animation plays or has just played out. An empty name stops.</summary>
    public static void PlayAnimation(
        this Figure figure, string name, bool loop, Action<TrackEntry>? onCompleted, Action<TrackEntry, FigureEvent>? onEvent,
        bool setupPose)
    {
        if (setupPose)
            figure.SetSetupPose();
        figure.ClearCompletedHandlers();
        figure.ClearEventHandlers();
        figure.Completed += onCompleted;
        figure.EventRaised += onEvent;
        if (name.Length == 0)
            figure.ClearTrack(0);
        else
            figure.SetAnimation(0, name, loop);
    }
}
