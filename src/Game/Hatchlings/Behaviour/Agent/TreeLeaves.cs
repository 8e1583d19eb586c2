using GameBT;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>Leaves that the hatchlings' trees are full of.</summary>
internal static class TreeLeaves
{
    public static BTBuilder Sound(this BTBuilder builder, string name) =>
        builder.ActionSuccess("PlayAudio_" + name, () => AudioWrapper.Instance.PostEvent(name, builder.Tree.m_agent));

    public static BTBuilder Play(this BTBuilder builder, string name, string anim, int loop = 1) =>
        builder.Action(new PlayAnimationAction(name, anim, loop));

    /// <summary>An animation that another node has chosen, turned to a point.</summary>
    public static BTBuilder PlayChosen(this BTBuilder builder, string name, string animKey, string facingKey) =>
        builder.Action(new PlayAnimationAction(name, animKey, flipXTarget: facingKey, isAnimFromBlackboard: true));

    public static BTBuilder Jump(this BTBuilder builder, string name, string targetKey, string anim) =>
        builder.Action(new JumpToAction(name, targetKey, anim, 0.45f, 0.4f, "hatchling_fly"));

    /// <summary>One frame in which others can react.</summary>
    public static BTBuilder Pause(this BTBuilder builder) => builder.ActionRunning("Sleep", 1, Status.Success);
}
