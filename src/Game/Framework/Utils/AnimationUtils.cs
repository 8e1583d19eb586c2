using Plumora.Engine;

namespace Plumora.Game.Framework;

public static class AnimationUtils
{
    public static bool HasParameter(Animator? animator, string name) => animator?.HasParameter(name) ?? false;

    /// <summary>Seconds of a clip; 0 for one that isn't there.</summary>
    public static float LengthOf(this Animator animator, string clip) => animator.Clips.FirstOrDefault(found => found.Name == clip)?.Length ?? 0;
}
