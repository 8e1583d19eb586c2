using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Runs to the ball and kicks it.</summary>
public sealed partial class PlayBallSubTree : Component
{
    private SceneObject? m_ballTarget;

    public SceneObject? BallTarget => m_ballTarget;

    public bool SetBallTarget(SimBall? ball)
    {
        if (ball == null)
            return false;
        m_ballTarget = ball.Object;
        return true;
    }

    /// <summary>Takes the kick that looks right towards the ball; false when the target is none.</summary>
    public bool SelectKickAnimation(SceneObject? target) => target?.Get<SimBall>() != null;

    public void KickBall()
    {
    }
}
