using System.Numerics;

namespace Plumora.Engine;

public sealed class PointerTests : InterfaceStage
{
    [Fact]
    public void A_button_lights_up_while_the_pointer_is_on_it()
    {
        var button = AddButton("play", 0);
        Point(0, false);
        m_world.StepSeconds(0.2);
        var light = Assert.Single(button.Object.GetAllBelow<Picture>(), picture => picture.Blend == BlendMode.Additive);
        Assert.True(light.Opacity > 0.1f);
        Point(300, false);
        m_world.StepSeconds(0.2);
        Assert.Equal(0, light.Opacity);

        Point(0, false);
        button.Interactable = false;
        m_world.StepSeconds(0.2);
        Assert.Equal(0, light.Opacity);
    }

    [Fact]
    public void Enter_presses_the_main_button_in_front_and_none_that_is_covered()
    {
        AddButton("behind", 0, 300).IsMain = true;
        var popup = m_canvas.AddBox("Popup").Fill().Blocking();
        popup.AddButton("later", null, () => m_log.Add("later")).Sized(200, 100).At(0, 100);
        popup.AddButton("yes", null, () => m_log.Add("yes")).Sized(200, 100).IsMain = true;
        AddButton("slid out", 2000).IsMain = true;
        Press("Enter");
        Assert.Equal(["yes"], m_log);

        // A popup without a main button still covers the one below.
        m_canvas.AddBox("Message").Fill().Blocking();
        Press("Enter");
        Assert.Equal(["yes"], m_log);
        m_canvas.Find("Message")!.RemoveNow();
        popup.RemoveNow();
        var field = m_canvas.AddBox("Field").Sized(200, 40);
        field.Add(new TextField { Label = field.AddLabel("Text", "", 30) });
        Click(0);
        m_world.Input.Type('\r');
        Press("Enter");
        Assert.Equal(["yes"], m_log);
        Press("Enter");
        Assert.Equal(["yes", "behind"], m_log);
    }

    [Fact]
    public void The_wheel_reaches_the_nearest_list_that_may_and_can_scroll()
    {
        var outer = m_canvas.AddScroll("Outer").Sized(400, 400);
        outer.Content.Size = new Vector2(400, 2000);
        var inner = outer.Content.Object.AddScroll("Inner").Sized(400, 400).Anchor(0.5f, 1).At(0, -200);
        inner.Content.Size = new Vector2(400, 1000);
        Turn();
        Assert.True(inner.Offset > 100 && outer.Offset == 0);
        float before = inner.Offset;
        inner.Interactable = false;
        Turn();
        Assert.Equal(before, inner.Offset);
        Assert.True(outer.Offset > 100);
        outer.Enabled = false;
        before = outer.Offset;
        Turn();
        Assert.Equal(before, outer.Offset);

        void Turn()
        {
            Point(0, false, 100);
            m_world.Input.SetWheel(-1);
            m_world.StepSeconds(1);
        }
    }

    [Fact]
    public void What_is_cut_off_or_not_accepted_is_not_met()
    {
        AddButton("behind", 0);
        var window = m_canvas.AddBox("Window").Sized(100, 100).At(-50, 0);
        window.Add<Clip>();
        var wide = window.AddButton("wide", null, () => m_log.Add("wide")).Sized(400, 100);
        Click(50);
        Click(-50);
        wide.Accepts = point => point.Y > 0;
        Click(-50, 20);
        Click(-50, -20);
        Assert.Equal(["behind", "wide", "wide", "behind"], m_log);
    }

    [Fact]
    public void A_lifted_subtree_is_in_front_until_it_is_put_back()
    {
        var panel = m_canvas.AddBox("Panel").Fill();
        panel.Add(new DrawLayer { Layer = "Popups" });
        panel.AddButton("lifted", null, () => m_log.Add("lifted")).Sized(200, 100);
        var veil = m_canvas.AddBox("Veil").Fill().Blocking();
        veil.Add(new DrawLayer { Layer = "Transition" });
        Click(0);
        var lift = panel.Add(new DrawLayer { Layer = "Top" });
        Click(0);
        lift.Remove();
        Click(0);
        Assert.Equal(["lifted"], m_log);
    }

    [Fact]
    public void A_tap_is_told_though_touches_are_blocked_and_the_end_of_a_drag_only_after_one()
    {
        PointerRouter.Current.Tapped += () => m_log.Add("tapped");
        var view = m_canvas.AddScroll("List").Sized(400, 400);
        view.Content.Size = new Vector2(400, 1000);
        view.DragEnded += () => m_log.Add(view.Velocity > 100 ? "flung" : "let go");
        Click(0);
        Assert.Equal(["tapped"], m_log);
        Point(0, true);
        Point(0, true, 60);
        Point(0, true, 120);
        Point(0, false, 180);
        Assert.Equal(["tapped", "flung"], m_log);
        m_canvas.AddBox("Blocker").Fill().Blocking();
        Click(0);
        Assert.Equal(["tapped", "flung", "tapped"], m_log);
    }

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(600, 400, 600)]
    [InlineData(300, 200, 300)]
    public void What_was_seen_in_a_list_stays_in_sight_when_the_window_changes(float offset, float inTaller, float afterwards)
    {
        var view = m_canvas.AddScroll("List").Sized(400, 400);
        view.Content.Size = new Vector2(400, 1000);
        m_world.Step();
        view.JumpToOffset(offset);
        view.Sized(400, 600);
        m_world.Step();
        Assert.Equal(inTaller, view.Offset);
        view.Sized(400, 400);
        m_world.Step();
        Assert.Equal(afterwards, view.Offset);
    }

    [Fact]
    public void A_list_that_is_opened_further_down_stays_there()
    {
        var view = m_canvas.AddScroll("List").Sized(400, 400);
        view.Content.Size = new Vector2(400, 1000);
        view.JumpToOffset(300);
        m_world.Step();
        Assert.Equal(300, view.Offset);

        // The window got larger while the list was closed.
        view.Object.SetActive(false);
        view.Sized(400, 600);
        view.Object.SetActive(true);
        view.JumpToOffset(200);
        m_world.Step();
        Assert.Equal(200, view.Offset);
    }

    /// <summary>On a slow machine nobody sees the finger between its ends.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_flick_scrolls_from_where_it_began_and_clicks_nothing(bool isSeenOnItsWay)
    {
        var view = m_canvas.AddScroll("List").Sized(400, 400);
        view.Content.Size = new Vector2(400, 2000);
        view.Content.Object.AddButton("Row", null, () => m_log.Add("row")).Fill();
        Point(0, true);
        if (isSeenOnItsWay)
            Point(0, true, 180);
        Point(0, false, 180);
        Assert.True(view.Offset > 150);
        Assert.Empty(m_log);
        float before = view.Offset;
        m_world.StepSeconds(0.5);
        Assert.True(view.Offset > before);
    }

    [Fact]
    public void Of_several_tabs_one_page_is_shown()
    {
        SceneObject news = m_canvas.AddBox("News"), rules = m_canvas.AddBox("Rules");
        var tabs = m_canvas.AddBox("Tabs").Add(new Tabs { ChosenLook = "ui/button_green", OtherLook = "ui/button_grey" });
        tabs.AddTab(AddButton("rules", -300), rules).AddTab(AddButton("news", 0), news).AddTab(AddButton("shop news", 300), news);
        tabs.Changed += (left, now) => m_log.Add($"{left} to {now}");
        Assert.Equal((true, false), (rules.IsActive, news.IsActive));
        Click(0);
        Click(300);
        Click(300);
        m_world.StepSeconds(1);
        Assert.Equal((false, true), (rules.IsActive, news.IsActive));
        string[] looks = [.. m_canvas.GetAllBelow<Button>().Select(button => button.Get<Picture>()!.Sprite!.Name)];
        Assert.Equal(["ui/button_grey", "ui/button_grey", "ui/button_green"], looks);
        Assert.Equal(["0 to 1", "1 to 2"], m_log.Where(line => line.Contains(" to ")));
    }
}
