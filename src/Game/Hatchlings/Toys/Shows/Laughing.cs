using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

internal static class Laughing
{
    /// <summary>Plays an animation to two laughs; none when the figure doesn't know it.</summary>
    public static TrackEntry? PlayWithLaugh(this Figure figure, string animation, bool loop)
    {
        if (figure.Data?.FindAnimation(animation) == null)
        {
            Log.Error("Can't find animation by name: " + animation);
            return null;
        }

        AudioWrapper.Instance.PostEvent("hatchling_idlesitting_firstlaugh");
        AudioWrapper.Instance.PostEvent("hatchling_idlesitting_secondlaugh");
        return figure.SetAnimation(0, animation, loop);
    }

    public static bool IsBelow(this SceneObject at, SceneObject above)
    {
        for (var parent = at.Parent; parent != null; parent = parent.Parent)
        {
            if (parent == above)
                return true;
        }

        return false;
    }
}
