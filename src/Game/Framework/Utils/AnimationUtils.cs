using Plumora.Engine;

namespace Plumora.Game.Framework;

public static class AnimationUtils
{
    public static bool HasParameter(Animator? animator, string name) => animator?.HasParameter(name) ?? false;
}
