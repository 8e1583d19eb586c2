using Plumora.Engine;

namespace Plumora.Game.Framework;

public sealed class RankUtilsTests : IDisposable
{
    private readonly GameStage m_stage = new GameStage().StartPopups();
    private readonly ScrollView m_list;
    private readonly List<UIRect> m_rows = [];

    public RankUtilsTests()
    {
        m_list = Canvas.Make("Ranks").AddScroll("List").Sized(800, 1000);
        m_list.Content.SizeDelta = m_list.Content.SizeDelta with { Y = 4000 };
        for (int i = 0; i < 40; i++)
            m_rows.Add(m_list.Content.Object.AddBox("Row" + i).FillTop(100, 0, i * 100).Rect);
        m_stage.World.Step();
    }

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void The_own_row_comes_to_rest_below_the_upper_edge()
    {
        Assert.Equal(1, RankUtils.GetScrollEndPosition(m_rows[2], m_list));
        Assert.Equal(1 - 1650f / 3000, RankUtils.GetScrollEndPosition(m_rows[20], m_list), 4);
        Assert.Equal(0, RankUtils.GetScrollEndPosition(m_rows[39], m_list));

        m_list.StartRoutine(RankUtils.ScrollToMyEntry(0.5f, m_rows[20], m_list));
        Assert.True(m_stage.Popups.IsGlobalInputBlocked);
        m_stage.World.StepSeconds(0.6);
        Assert.False(m_stage.Popups.IsGlobalInputBlocked);
        Assert.Equal(1650, m_list.Offset, 1);

        m_list.StartRoutine(RankUtils.ScrollToMyEntry(0, m_rows[39], m_list));
        m_stage.World.Step();
        Assert.Equal(3000, m_list.Offset, 1);
    }

    [Fact]
    public void Touches_come_back_when_the_list_goes_in_the_middle_of_the_scroll()
    {
        m_list.StartRoutine(RankUtils.ScrollToMyEntry(0.5f, m_rows[20], m_list));
        m_stage.World.StepSeconds(0.2);
        m_list.Object.Remove();
        m_stage.World.Step();
        Assert.False(m_stage.Popups.IsGlobalInputBlocked);
    }
}
