/*
 * Lets hatchlings live in a small test room and checks their behaviour from outside, by positions,
 * animation names, flags and the resources that the room's SimManager lists as owned. A test
 * furnishes the room, adds hatchlings and usually opens it, then sends events or just steps the
 * world until something happens. Most waits have a limit in steps, so behaviour that never comes
 * fails the test instead of hanging it. Stage and room are made anew for each test, the stage
 * first.
 */
using System.Numerics;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

public sealed class LifeTests : IDisposable
{
    private static readonly string[] s_tempers = ["bold", "dreamy", "grumpy", "curious"];

    private readonly GameStage m_stage = new();
    private readonly TestRoom m_room;

    public LifeTests()
    {
        m_stage.Begin();
        m_room = new TestRoom();
    }

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void Nobody_slides_stands_in_another_or_is_stuck()
    {
        m_room.AddBox("Box", new Vector3(-2, 0, -10), 2);
        m_room.AddBox("Chest", new Vector3(2, 0, -10.5f), 1);
        m_room.AddShow("Drum", new Vector3(0, 0, -9));
        m_room.AddShow("Slide", new Vector3(2.2f, 0, -13), "LAUGH");
        // Six hatchlings share four tempers, so h4 is bold again and h5 dreamy.
        for (int i = 0; i < 6; i++)
            m_room.Add("h" + i, s_tempers[i % 4]);
        m_room.Open();
        var watch = new LifeWatch(m_room.Sim);
        for (int i = 0; i < 60 * 300; i++)
        {
            m_stage.World.Step();
            // The watch compares each look with the one before, so it has to look after every
            // single step.
            watch.Look();
        }

        Assert.True(watch.Faults.Count == 0, string.Join('\n', watch.Faults.Take(20)));
        // Without this, a room in which nobody does anything would pass: each of these animations
        // must have been seen at least once.
        Assert.Superset(new HashSet<string> { "WALK", "LEAP", "TALK", "CHEER", "LAUGH", "LOOP_IDLE", "IDLE_ACTIVITY1" }, watch.Deeds);
    }

    [Fact]
    public void Who_goes_leaves_nothing_reserved()
    {
        m_room.AddBox("Box", new Vector3(-2, 0, -10), 2);
        m_room.AddShow("Drum", new Vector3(0, 0, -9));
        for (int i = 0; i < 5; i++)
            m_room.Add("h" + i, s_tempers[i % 4]);
        m_room.Open();
        // Each of them goes in the middle of something that others could want.
        while (m_room.Sim.Agents.Count > 0)
        {
            // Waits until somebody holds a resource, so that the one removed next really has
            // something to leave behind. This must work for the last one too, when it is alone.
            Assert.True(m_stage.World.StepUntil(() => m_room.Sim.OwnedResources.Count > 0, 60 * 120));
            var owner = m_room.Sim.OwnedResources.First().owners.First();
            owner.Remove();
            // The removal gets one step to take effect; after that neither the resources nor the
            // list of agents may still know the one who left.
            m_stage.World.Step();
            Assert.DoesNotContain(m_room.Sim.OwnedResources, resource => resource.owners.Contains(owner));
            Assert.DoesNotContain(owner.Get<HatchlingBT>(), m_room.Sim.Agents);
        }
    }

    [Fact]
    public void One_is_dressed_in_front_and_the_others_line_up()
    {
        m_room.AddBox("Box", new Vector3(-2, 0, -10), 2);
        for (int i = 0; i < 3; i++)
            m_room.Add("h" + i);
        m_room.Open();
        m_stage.World.StepSeconds(20);
        // The second round changes the choice while the popup is still open: h1 has to go back
        // into the line and h2 to come forward.
        foreach (string dressed in (string[])["h1", "h2"])
        {
            EventManager.SendEvent(new OutfitSelectionEvent { activeHatchling = dressed, popupOpened = true });
            m_stage.World.StepSeconds(5);
            foreach (var hatchling in m_room.Hatchlings)
            {
                var place = hatchling.Name == dressed ? m_room.Sim.OutfittingFocusPosition : m_room.Sim.GetOutfittingPosition(hatchling);
                Assert.Equal(0, Vector3.Distance(place, hatchling.Transform.Position), 0.01);
            }
        }

        EventManager.SendEvent(new OutfitSelectionEvent { activeHatchling = "h2", popupClosed = true });
        // ToArray takes the positions now. Left lazy, the query would read them a minute later and
        // compare each place with itself.
        var places = m_room.Hatchlings.Select(hatchling => hatchling.Transform.Position).ToArray();
        m_stage.World.StepSeconds(60);
        Assert.All(m_room.Hatchlings.Zip(places), pair => Assert.NotEqual(pair.Second, pair.First.Transform.Position));
    }

    [Fact]
    public void Who_is_chosen_in_the_middle_of_a_jump_comes_to_the_front_all_the_same()
    {
        for (int i = 0; i < 3; i++)
            m_room.Add("h" + i);
        m_room.Open();
        m_stage.World.StepSeconds(1);
        EventManager.SendEvent(new OutfitSelectionEvent { activeHatchling = "h1", popupOpened = true });
        // Waits for the moment when all three are in their jump at once, so that the next choice
        // catches them in mid-air.
        Assert.True(m_stage.World.StepUntil(() => m_room.Hatchlings.All(static hatchling => hatchling.IsAnimated), 60));
        // Neither opened nor closed is set, so this is only a change of choice within the open
        // popup.
        EventManager.SendEvent(new OutfitSelectionEvent { activeHatchling = "h2" });
        m_stage.World.StepSeconds(5);
        Assert.All(m_room.Hatchlings, hatchling =>
        {
            var place = hatchling.Name == "h2" ? m_room.Sim.OutfittingFocusPosition : m_room.Sim.GetOutfittingPosition(hatchling);
            Assert.Equal(0, Vector3.Distance(place, hatchling.Transform.Position), 0.01);
        });
    }

    [Fact]
    public void Whoever_was_called_together_may_sit_in_peace_afterwards()
    {
        m_room.AddBox("Box", new Vector3(-2, 0, -10), 2);
        var hatchling = m_room.Add("h0");
        m_room.Open();
        m_stage.World.Step();
        EventManager.SendEvent(new OutfitSelectionEvent { activeHatchling = "h0", popupOpened = true });
        m_stage.World.StepSeconds(3);
        EventManager.SendEvent(new OutfitSelectionEvent { activeHatchling = "h0", popupClosed = true });
        // On a decoration and no longer animated means that the jump is over and it sits.
        Assert.True(m_stage.World.StepUntil(() => hatchling.IsOnDecoration && !hatchling.IsAnimated, 60 * 300));
        // Being called together must leave no order to jump off behind, or it would still be
        // standing when the hatchling has chosen a seat by itself.
        Assert.False(hatchling.GetBlackboardFlag("ForceJumpOff"));
    }

    [Fact]
    public void Who_sits_does_what_the_seat_is_for()
    {
        var bench = m_room.AddBox("Bench", new Vector3(0, 0, -10), 1);
        // The slot itself names the animation for whoever sits on it, here IDLE_SITTING.
        bench.Slots[0]!.Add(new DecoJumpHatchlingAnimation { m_animation = "IDLE_SITTING", m_deco = bench.Get<Decoration>()! });
        var hatchling = m_room.Add("h0", "curious");
        m_room.Open();
        Assert.True(m_stage.World.StepUntil(() => hatchling.IsOnDecoration && !hatchling.IsAnimated, 60 * 300));
        for (int i = 0; i < 60 * 3; i++)
        {
            // Checked before each step, so the very frame in which the hatchling is found sitting
            // counts as well.
            Assert.Equal("IDLE_SITTING", hatchling.SkelAnim.CurrentName);
            m_stage.World.Step();
        }
    }

    [Fact]
    public void Who_is_asked_for_a_talk_comes_and_they_talk_to_the_end()
    {
        // The only dialogue has three parts and belongs to the group "bold", so all three
        // hatchlings get that temper.
        m_room.Sim.SpeechData.Groups = [new SimSpeechGroup { name = "bold", dialogues = [new SimSpeechDialogue { speech = [new(), new(), new()] }] }];
        for (int i = 0; i < 3; i++)
            m_room.Add("h" + i, "bold");
        m_room.Open();
        Assert.True(m_stage.World.StepUntil(
            () => m_room.Hatchlings.Any(static speaker => speaker.Get<SpeechDialogueSubTree>()!.IsSpeechDialogueComplete()), 60 * 600));
    }

    [Fact]
    public void What_lies_right_before_a_thing_is_reached_from_the_front()
    {
        m_room.AddDecoration("Castle", new Vector3(0, 0, -9));
        var behind = m_room.Add("h0", place: new Vector3(0, 0, -8));
        var lying = new Vector3(0, 0, -9.6f);
        // The hatchling stands behind the castle at z -8 and the thing lies before it at -9.6. The
        // standing place has to be near the thing, at most 0.3 away, and not on the hatchling's
        // own side.
        Assert.InRange(Vector3.Distance(lying, behind.FindStandingPlace(lying)), 0, 0.3f);
    }

    [Fact]
    public void A_show_ends_by_itself_and_nobody_else_can_end_it()
    {
        var drum = m_room.AddShow("Drum", new Vector3(0, 0, -9));
        var hatchling = m_room.Add("h0");
        m_room.Open();
        Assert.True(m_stage.World.StepUntil(() => hatchling.IsExternalAnimation, 60 * 120));
        // Somebody borrows it meanwhile: the show's end doesn't set it free.
        hatchling.IsExternalAnimation = true;
        // Another decoration reports its end, which must not finish the show at the drum.
        hatchling.UseDecorationComplete(m_room.AddDecoration("Other", new Vector3(3, 0, -9)));
        Assert.Same(drum, hatchling.DecorationToUse);
        Assert.True(m_stage.World.StepUntil(() => hatchling.DecorationToUse == null, 600));
        // The flag has to work like a count: the show and the borrower each set it, the show's end
        // takes back one, and only the borrower's own false below clears it.
        Assert.True(hatchling.IsExternalAnimation);
        Assert.Empty(m_room.Sim.OwnedResources);
        hatchling.IsExternalAnimation = false;
        Assert.False(hatchling.IsExternalAnimation);
    }

    [Fact]
    public void A_tap_calls_the_nearest_who_has_time_and_music_makes_all_dance()
    {
        var drum = m_room.AddDecoration("Drum", new Vector3(0, 0, -9));
        var far = m_room.Add("far", place: new Vector3(3, 0, -14));
        var near = m_room.Add("near", place: new Vector3(0, 0, -11));
        m_room.Open();
        m_stage.World.Step();
        EventManager.SendEvent(new DecorationClickedEvent(drum));
        // The drum is 2 away from near and about 5.8 from far. The answer is there as soon as the
        // event is sent, without a step.
        Assert.Equal((drum, null), (near.ClickedDeco, far.ClickedDeco));
        m_stage.World.Step();
        // One step is enough for the hatchling to take up the call and clear it.
        Assert.Null(near.ClickedDeco);
        // This keeps the nearer one busy, so the call has to go to the farther one.
        near.IsExternalAnimation = true;
        EventManager.SendEvent(new DecorationClickedEvent(drum));
        Assert.Equal((null, drum), (near.ClickedDeco, far.ClickedDeco));
        near.IsExternalAnimation = false;
        drum.m_canPlayMusic = true;
        EventManager.SendEvent(new DecorationClickedEvent(drum));
        Assert.True(m_stage.World.StepUntil(() => m_room.Hatchlings.All(dancer => dancer.SkelAnim.CurrentName == dancer.AnimDance), 60 * 20));
    }

    [Fact]
    public void A_newcomer_is_announced_and_goes_to_what_belongs_to_it()
    {
        var own = m_room.AddShow("Drum", new Vector3(2, 0, -9));
        own.m_hatchlingId = "new";
        // A second show gives the newcomer a wrong choice, so going to its own drum is no
        // accident.
        m_room.AddShow("Slide", new Vector3(-2, 0, -9), "LAUGH");
        m_room.Open();
        var announced = new List<string>();
        EventManager.Connect<NewHatchlingEnteredRoomEvent>(entered => announced.Add(entered.hatchlingId));
        var newcomer = m_room.Add("new");
        newcomer.SetAsNew();
        // SetAsNew places the newcomer and tells the room at once, before any step.
        Assert.Equal((true, m_room.Sim.NewHatchlingPosition.Transform.Position), (m_room.Sim.HasNewHatchling, newcomer.Transform.Position));
        Assert.True(m_stage.World.StepUntil(() => newcomer.IsExternalAnimation, 60 * 15));
        Assert.Same(own, newcomer.DecorationToUse);
        // It has to be announced exactly once, though many steps have passed.
        Assert.Equal(["new"], announced);
        Assert.False(m_room.Sim.HasNewHatchling || newcomer.IsNew);
    }

    [Fact]
    public void Three_are_sad_for_one_until_they_dance_for_it()
    {
        for (int i = 0; i < 4; i++)
            m_room.Add("h" + i);
        m_room.Open();
        Assert.True(m_stage.World.StepUntil(() => m_room.Hatchlings.Any(hatchling => hatchling.IsDeperessed), 60 * 1200));
        // Single also checks that no second one is sad at the same time.
        var sad = m_room.Hatchlings.Single(hatchling => hatchling.IsDeperessed);
        Assert.Equal(sad.AnimSad, sad.SkelAnim.CurrentName);
        int dancing = 0;
        Assert.True(m_stage.World.StepUntil(() =>
        {
            // Keeps the highest number seen in any one step, since the dance may be over by the
            // time the sadness ends.
            dancing = Math.Max(dancing, m_room.Hatchlings.Count(static friend => friend.IsDancing));
            return !sad.IsDeperessed;
        }, 60 * 25));
        Assert.True(dancing >= 2);
        Assert.DoesNotContain(m_room.Sim.OwnedResources, resource => resource.resource == m_room.Sim.DepressedResource);
    }
}
