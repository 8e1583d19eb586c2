using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

public sealed class BallTests : IDisposable
{
    private readonly GameStage m_stage = new GameStage().StartRoom();

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void A_ball_falls_bounces_audibly_and_comes_back_when_it_is_lost()
    {
        var ball = m_stage.AddToy<SimBall>("ball", new Vector3(0, 3, -8));
        m_stage.World.StepSeconds(3);
        Assert.InRange(ball.CenterPosition.Y, 0.3f, 0.6f);
        Assert.Contains("beachball_bounce", m_stage.Heard);
        ball.Transform.Position = new Vector3(60, -6, 0);
        m_stage.World.Step();
        Assert.Equal(ball.m_resetPosition.X, ball.Transform.Position.X, 0.01f);
    }
}
