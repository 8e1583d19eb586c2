using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Framework;

public sealed class GameEventHandlerTests : IDisposable
{
    private readonly GameStage m_stage = new();
    private readonly SceneObject m_place = new("Fountain");
    private int m_runs;

    public GameEventHandlerTests()
    {
        m_stage.Begin();
        m_stage.StartSounds();
    }

    private World World => m_stage.World;

    public void Dispose() => m_stage.Dispose();

    [Fact]
    public void It_reacts_to_its_event_and_target_only_and_not_once_it_is_off()
    {
        var handler = Make();
        handler.m_runOnGameEvent = new() { m_expectedType = GameEventTypes.DecoClicked, m_checkTarget = true, m_expectedTarget = m_place };
        EventManager.SendEvent(new GameEvent(GameEventTypes.DecoUsed, m_place, null));
        EventManager.SendEvent(new GameEvent(GameEventTypes.DecoClicked, null, null));
        Assert.Equal(0, m_runs);
        EventManager.SendEvent(new GameEvent(GameEventTypes.DecoClicked, m_place, null));
        Assert.Equal(1, m_runs);

        handler.actionsDelaySec = 1;
        World.Time.TimeScale = 0;
        EventManager.SendEvent(new GameEvent(GameEventTypes.DecoClicked, m_place, null));
        World.StepSeconds(1.1);
        Assert.Equal(2, m_runs);
        EventManager.SendEvent(new GameEvent(GameEventTypes.DecoClicked, m_place, null));
        World.StepSeconds(0.5);
        handler.Enabled = false;
        EventManager.SendEvent(new GameEvent(GameEventTypes.DecoClicked, m_place, null));
        World.StepSeconds(2);
        Assert.Equal(2, m_runs);
    }

    [Fact]
    public void Without_repeating_only_the_first_touch_counts()
    {
        m_place.Add(new BoxCollider { Size = new Vector3(2), IsTrigger = true });
        Make().m_runOnTriggerEnter = new() { isEnabled = true, repeat = false, checkOtherTag = "Ball" };
        var ball = new SceneObject("Ball") { Tag = "Leaf" };
        ball.Add(new Body { IsKinematic = true });
        ball.Add(new SphereCollider { Radius = 0.3f });
        for (int i = 0; i < 2; i++)
        {
            ball.Transform.Position = new Vector3(9, 0, 0);
            World.StepSeconds(0.1);
            ball.Transform.Position = Vector3.Zero;
            World.StepSeconds(0.1);
            ball.Tag = "Ball";
        }

        Assert.Equal(0, m_runs);
    }

    [Fact]
    public void Switched_objects_turn_round_and_the_last_sound_is_that_of_going_off()
    {
        SceneObject[] lamps = [new("A"), new("B"), new("C")];
        lamps[2].SetActive(false);
        var handler = Make();
        handler.m_activateObjects = new()
        {
            isEnabled = true, toggle = true, m_targetObjects = [.. lamps, null],
            m_toggledOnAudioEvent = "ui_gem_gain", m_toggledOffAudioEvent = "ui_birdcoin_gain",
        };
        handler.RunActions();
        Assert.Equal([false, false, true], lamps.Select(lamp => lamp.ActiveSelf));
        Assert.Equal(["ui_gem_gain", "ui_birdcoin_gain"], m_stage.Heard);
    }

    [Fact]
    public void Copies_appear_where_they_are_wanted()
    {
        m_place.Transform.Position = new Vector3(3, 1, 0);
        var basket = new SceneObject("Basket");
        var handler = Make();
        handler.m_spawn = new() { isEnabled = true, template = new Template("Fruit", static _ => { }, isActive: false), activateIfNeeded = true, attachTo = basket };
        handler.m_playParticleSystem = new() { isEnabled = true, template = ParticleEffect.Template("reward_puff"), attachTo = basket, setParentLayer = true };
        basket.Layer = 4;
        handler.RunActions();
        Assert.Equal(["Fruit(Clone)", "reward_puff(Clone)"], basket.Children.Select(child => child.Name));
        Assert.All(basket.Children, child => Assert.Equal((new Vector3(3, 1, 0), true), (child.Transform.Position, child.ActiveSelf)));
        Assert.Equal(4, basket.Children[1].Layer);
        Assert.True(basket.Children[1].Get<ParticleEffect>()!.IsPlaying);
    }

    [Fact]
    public void A_clip_plays_as_often_as_told()
    {
        var flower = new SceneObject("Flower");
        var body = new SceneObject("Body", flower);
        var player = flower.Add<Animator>().Load("flower").Object.Add<ClipPlayer>();
        var handler = Make();
        handler.m_playAnimations = new() { isEnabled = true, m_animations = [player, null], loopCount = 2 };
        handler.RunActions();
        Assert.Equal("Idle", flower.Get<Animator>()!.GetState());
        World.StepSeconds(0.75);
        Assert.Equal(5, body.Transform.LocalAngle, 0.2f);
        World.StepSeconds(3);
        Assert.Equal(5, body.Transform.LocalAngle, 0.2f);
    }

    private GameEventHandler Make() =>
        m_place.Add(new GameEventHandler { m_runCode = new RunCodeGameEventAction { isEnabled = true, codeToRun = () => m_runs++ } });
}
