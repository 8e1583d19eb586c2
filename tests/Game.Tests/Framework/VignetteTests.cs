using Plumora.Engine;
using Plumora.Game.Island;
using Plumora.Game.Level;

namespace Plumora.Game.Framework;

public sealed class VignetteTests : IDisposable
{
    private readonly GameStage m_stage = new GameStage().StartPopups();

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void The_wipe_covers_in_real_time_and_uncovers_in_game_time()
    {
        var wipe = m_stage.Popups.Transition;
        Assert.False(wipe.IsActive);
        wipe.TransitionTime = -1;
        Assert.Equal(0, wipe.TransitionTime);
        wipe.TransitionTime = 0.8f;
        wipe.OnTransitionFinished();
        Assert.False(wipe.IsActive);

        m_stage.World.Time.TimeScale = 0;
        var told = new List<string>();
        wipe.FadeOut(() => told.Add("covered"));
        Assert.Equal(1.3f, wipe.Radius);
        m_stage.World.StepSeconds(0.7);
        Assert.Empty(told);
        m_stage.World.StepSeconds(0.15);
        Assert.Equal(["covered"], told);
        Assert.Equal(0, wipe.Radius);

        wipe.OnTransitionFinished();
        m_stage.World.StepSeconds(2);
        Assert.True(wipe.IsActive && wipe.Radius == 0);
        m_stage.World.Time.TimeScale = 1;
        m_stage.World.StepSeconds(0.85);
        Assert.False(wipe.IsActive);
        Assert.Equal(["InGameTransitionFillsScreen", "InGameTransitionFinished"], m_stage.Sent);
    }

    /// <summary>The next screen may lead on to another one before anybody could see it.</summary>
    [Fact]
    public void A_dark_screen_stays_dark_on_the_way_to_another_one()
    {
        var wipe = m_stage.Popups.Transition;
        wipe.FadeOut();
        m_stage.World.StepSeconds(1);
        bool isCovered = false;
        wipe.FadeOut(() => isCovered = true);
        Assert.True(m_stage.World.StepUntil(() => isCovered || wipe.Radius > 0, 60));
        Assert.Equal((true, 0), (isCovered, wipe.Radius));
    }

    [Fact]
    public void Nothing_flies_over_a_closed_wipe()
    {
        m_stage.Popups.Transition.FadeOut();
        m_stage.World.StepSeconds(0.5);
        HudEffect.PlayAt("confetti_left", 0.5f, 0.5f, "Popups");
        m_stage.World.StepSeconds(0.2);
        var list = new DrawList();
        list.Build(m_stage.World);
        var drawn = list.ReadShapes();
        Assert.True(drawn.Count > 1);
        Assert.Equal(Kit.Night, drawn[^1].Color);
    }

    [Fact]
    public void The_spotlight_stands_on_its_widget()
    {
        var widget = new SceneObject("Widget", m_stage.Popups.Object, isRect: true);
        widget.Anchor(0.25f, 0.75f).Pivot(0, 0).Sized(100, 100).At(-50, -50);
        m_stage.Popups.Spotlight(true, widget.Rect);
        var spot = m_stage.Popups.SpotlightOverlay;
        Assert.Equal((0.25f, 0.75f), (MathF.Round(spot.CenterX, 3), MathF.Round(spot.CenterY, 3)));
        Assert.Equal((0.3f, 0.1f, true), (spot.Radius, spot.Softness, spot.IsActive));
        m_stage.Popups.Spotlight(false, null);
        Assert.False(spot.IsActive);
    }
}
