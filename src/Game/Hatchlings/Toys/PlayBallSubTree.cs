using System.Numerics;
using GameBT;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>Runs to the ball and kicks it.</summary>
public sealed class PlayBallSubTree : BTSubTreeBase
{
    private const float Touching = 0.001f;

    /// <summary>By where the ball lies: towards the viewer, then further and further round to straight away.</summary>
    public string[] m_animKick = ["KICK_FRONT", "KICK_FRONT_SIDE", "KICK_SIDE", "KICK_BACK_SIDE", "KICK_BACK"];

    private SceneObject? m_ballTarget;
    private BehaviourTree m_tree = null!;

    public SceneObject? BallTarget => m_ballTarget is { IsAlive: true } ? m_ballTarget : null;

    public override void BuildSubTree(BTBuilder builder)
    {
        m_tree = builder.Tree;
        builder.ActiveSelector("PlayBall")
            .Sequence("KickBall")
                .Condition(() => m_self.IsTargetInRange(BallTarget, Touching), "IsCloseToBall")
                .ActionSuccess("SelectKickAnim", () => SelectKickAnimation(BallTarget))
                .Parallel(Parallel.Policy.All, Parallel.Policy.One, "KickBallAnim")
                    .Action(new PlayAnimationAction("KickBallAnim", "KickAnim", flipXTarget: "KickTarget", isAnimFromBlackboard: true))
                    .Sequence("WaitAnimToKickBall")
                        .Wait(0.35f)
                        .ActionSuccess("KickTheBall", KickBall)
                    .End
                .End
            .End
            .Sequence("WalkToBall")
                .Condition(() => !m_self.IsOnDecoration, "Not_IsOnDecoration")
                .ActionSuccess("SelectBallTarget", SelectBallTarget)
                .Parallel(Parallel.Policy.All, Parallel.Policy.One, "WalkToBall")
                    .Condition(() => BallTarget != null, "HasBallTarget")
                    .ActionSuccess("SelectWalkToTarget", () => m_self.SelectWalkToTarget(BallTarget, 0, 0))
                    .Action(new WalkToAction("WalkToBall", "WalkToTarget", m_self.AnimWalk, -1, -1));
    }

    public bool SetBallTarget(SimBall? ball)
    {
        if (ball == null)
            return false;
        m_ballTarget = ball.Object;
        return true;
    }

    /// <summary>Any ball of the room.</summary>
    public void SelectBallTarget()
    {
        if (World.Scenes.FindComponent<SimBall>() is { } ball)
            m_ballTarget = ball.Object;
    }

    /// <summary>Takes the kick that looks right towards the ball; false when the target is none.</summary>
    public bool SelectKickAnimation(SceneObject? target)
    {
        if (target?.Get<SimBall>() is not { } ball)
            return false;
        var way = ball.CenterPosition - Transform.Position;
        float length = new Vector2(way.X, way.Z).Length();
        float angle = length < 1e-15f ? 0 : MathF.Acos(Math.Clamp(-way.Z / length, -1, 1)) * 180 / MathF.PI;
        m_tree.Blackboard.Set("KickTarget", target.Transform.Position);
        m_tree.Blackboard.Set("KickAnim", m_animKick[(int)(Math.Min(angle + 22.5f, 180) / 45)]);
        return true;
    }

    public void KickBall()
    {
        if (BallTarget is not { } target)
            return;
        var way = target.Transform.Position - Transform.Position;
        var direction = way.Length() < 1e-5f ? Vector3.Zero : Vector3.Normalize(way);
        target.Get<Body>()?.Push(direction * LookRandom.Range(2f, 4f) + new Vector3(0, 5, 0));
        AudioWrapper.Instance.PostEvent("hatchling_kickball", Object);
        var ball = target.Get<SimBall>();
        SimBall.PlaySound(ball?.m_kickAudioEvent ?? "beachball_bounce", Object, ball?.m_kickVolumeMax ?? 1);
    }
}
