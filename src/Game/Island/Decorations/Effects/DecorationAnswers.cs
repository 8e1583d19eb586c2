/*
 * Turns the name of an answer into behaviour on a decoration. Add looks the name up in s_answers,
 * and the method found there collects the children of "Look" by the beginnings of their names,
 * adds components that work on them, and hands back the action a tap is to run. Effect, fire, lamp
 * and mirror ball wrap that action in Switching, which asks at the moment of the tap who tapped
 * and whether the thing is on. Drift runs without taps and so gives back null.
 */
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>What decorations do when somebody taps them, besides wobbling. The parts that take part have names for it.</summary>
public static class DecorationAnswers
{
    private static readonly string[] s_bursts = ["deco_burst_gold", "deco_burst_coral", "deco_burst_aqua"];

    private static readonly Dictionary<string, Func<SceneObject, Action?>> s_answers = new()
    {
        ["drift"] = AddDrift,
        ["effect"] = AddEffect,
        ["fire"] = AddFire,
        ["fireworks"] = AddFireworks,
        ["lamp"] = AddLamp,
        ["lights"] = AddLights,
        ["mirror ball"] = AddMirrorBall,
    };

    /// <summary>Answers what a tap does, if it does anything.</summary>
    public static Action? Add(SceneObject decoration, string answer)
    {
        // An unknown name is logged and gives null, as does an empty one, which simply means no
        // answer and isn't logged.
        if (s_answers.TryGetValue(answer, out var add))
            return add(decoration);
        if (answer.Length > 0)
            Log.Warning($"DecorationAnswers :: {decoration.Name} can't answer with {answer}");
        return null;
    }

    /// <summary>
    /// Names are compared by their beginning, so "Light" also finds "Light 2" and "Lights". Nothing
    /// found gives an empty array, and callers that take element 0 therefore need at least one such
    /// part.
    /// </summary>
    private static SceneObject[] PartsOf(SceneObject made, string name) =>
        [.. made.Find("Look")!.Children.Where(part => part.Name.StartsWith(name, StringComparison.Ordinal))];

    /// <summary>An effect that comes and goes, and is there for the next time.</summary>
    private static ParticleEffect EffectOf(SceneObject made, bool isOn)
    {
        var effect = PartsOf(made, "Effect")[0].GetBelow<ParticleEffect>(includeHidden: true)!;
        effect.IsKept = true;
        effect.PlaysAtOnce = isOn;
        return effect;
    }

    /// <summary>Hatchlings come to look at what the player has tapped, and tap it too. They never put out what is lit.</summary>
    private static Action Switching(SceneObject made, Action change, Func<bool> isOn) => () =>
    {
        // The player's tap goes through in either state. Anybody else's does so only while the
        // thing is off, so it can light but not put out.
        if (made.Get<Decoration>()!.IsTappedByPlayer || !isOn())
            change();
    };

    private static Action AddEffect(SceneObject made)
    {
        var effect = made.Add(new DecoFX { m_particleSystem = EffectOf(made, isOn: false) });
        return Switching(made, effect.Switcher, () => effect.m_active);
    }

    private static Action AddFire(SceneObject made)
    {
        var light = PartsOf(made, "Light")[0];
        // The light's own state decides whether the effect plays at once, so flame and light begin
        // alike.
        var fire = made.Add(new DecoCampfire { m_fireFakeLight = light, m_fireParticleSystem = EffectOf(made, light.ActiveSelf) });
        return Switching(made, fire.Switcher, () => fire.m_active);
    }

    private static Action AddLamp(SceneObject made)
    {
        var lamp = made.Add(new DecoSwitcher { m_toggle = true, m_decoList = [.. PartsOf(made, "Light")] });
        // One lit part is enough for the lamp to count as on.
        return Switching(made, lamp.SwitchDeco, () => lamp.m_decoList.Exists(static light => light.ActiveSelf));
    }

    /// <summary>
    /// There is no Switching here: a hatchling's tap changes the lights just as the player's does.
    /// </summary>
    private static Action AddLights(SceneObject made) => made.Add(new DecoSwitcher { m_decoList = [.. PartsOf(made, "Light")] }).SwitchDeco;

    private static Action AddFireworks(SceneObject made)
    {
        var show = made.Add(new DecoFireworks());
        foreach (var rocket in PartsOf(made, "Rocket"))
        {
            // The tube is a sibling of the rocket, not its child, so it keeps marking the starting
            // place while the rocket moves.
            var tube = new SceneObject("Tube", rocket.Parent);
            tube.Transform.LocalPosition = rocket.Transform.LocalPosition;
            // Count is read before this rocket joins the list, so the bursts go round in order:
            // rockets 0, 1 and 2 get gold, coral and aqua, and rocket 3 gets gold again.
            show.m_fireworks.Add(rocket.Add(new DecoFireworkRocket
            {
                m_initPositionReference = tube,
                m_launchEffect = Sounding("deco_launch", "toy_launch"),
                m_fireworkEffect = Sounding(s_bursts[show.m_fireworks.Count % s_bursts.Length], "toy_burst"),
                // Into the sky, which begins above the heads of all.
                m_minY = 7,
                m_maxY = 9,
                m_minFlytime = 0.6f,
            }));
        }

        return () =>
        {
            // Taps do nothing until no rocket is on its way any more.
            if (!show.m_fireworks.Exists(static rocket => rocket.IsOnItsWay))
                show.LaunchFireworks();
        };
    }

    private static Template Sounding(string effect, string sound) => new(effect, made =>
    {
        made.Add<ParticleEffect>().Load(effect);
        made.Add(new GameEventHandler { m_runOnStart = true, m_audioEvent = sound });
    });

    private static Action AddMirrorBall(SceneObject made)
    {
        var lights = PartsOf(made, "Lights")[0];
        var ball = made.Add(new MirrorBall
        {
            m_ballAnimation = lights.Add<Animator>().Load("mirrorBall"),
            m_shineCones = [.. PartsOf(lights, "Cone").Select(static cone => cone.Find("Look")!)],
            m_rays = [.. PartsOf(lights, "Ray")],
            m_particleFx = PartsOf(made, "Effect")[0],
        });
        return Switching(made, ball.SwitchState, () => ball.m_activeState);
    }

    /// <summary>Goes on by itself: each of the parts rises from its own place.</summary>
    private static Action? AddDrift(SceneObject made)
    {
        var system = new DecoTravelSystem { m_minTravelingTimeInSeconds = 2.5f, m_maxTravelingTimeInSeconds = 5, m_travelingEasing = Ease.OutSine };
        foreach (var part in PartsOf(made, "Drift"))
        {
            var item = part.GetBelow<Picture>(includeHidden: true)!;
            system.m_travelingItems.Add(item);
            system.m_maxItemScaleAtTheEnd = item.Transform.LocalScale.Y;
            // The end hangs under the part that is also the first point, so its offset is counted
            // from there: up to half a unit sideways and 1.2 to 2.2 upwards.
            var end = new SceneObject("End", part);
            end.Transform.LocalPosition = new Vector3(LookRandom.Range(-0.5f, 0.5f), LookRandom.Range(1.2f, 2.2f), 0);
            system.m_travelPaths.Add(new DecoTravelSystemPoint([part, end]));
        }

        // A largest scale of 0.5 gives end scales between 0.3 and 0.5.
        system.m_minItemScaleAtTheEnd = system.m_maxItemScaleAtTheEnd * 0.6f;
        system.m_spritePool = [.. system.m_travelingItems.Select(static item => item.Sprite)];
        // Added last, because OnCreate walks these lists and overwrites the sprites and scales
        // that were read from the items above.
        made.Add(system);
        return null;
    }
}
