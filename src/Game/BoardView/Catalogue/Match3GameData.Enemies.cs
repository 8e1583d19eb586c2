/*
 * Registers the enemy kinds, pairing a type with a Template whose builder dresses one scene
 * object. AddEnemies lists the kinds, and AddEnemy holds the build they share: view and figure
 * first, then the common controllers, then an optional teach step for what sets a kind apart, then
 * the idle controllers. Armour is taught by AddArmor, diving by AddDiving, and the three throwing
 * attacks end in AddThrow. AddArmor reads the level goal that AddEnemy has put on the view, so the
 * order inside the builder matters.
 */
using System.Numerics;
using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>The enemies: one build, dressed and taught differently.</summary>
public sealed partial class Match3GameData
{
    private void AddEnemies()
    {
        AddEnemy(TileObject.Type.Enemy1, "lizard");
        // The number in a tough enemy's first skin is its full armour and has to match the number
        // given to AddArmor: turtle_3 goes with 3, flat_turtle_2 with 2. AddArmor builds its skin
        // names up to that number.
        AddEnemy(TileObject.Type.Enemy2, "turtle_3", "turtle", static view => AddArmor(view, "turtle", 3), isTough: true);
        AddEnemy(TileObject.Type.Enemy3, "frog", "frog", AddDiving);
        AddEnemy(TileObject.Type.Enemy4, "snake", "snake", AddSpitting);
        AddEnemy(TileObject.Type.Enemy5, "fisher", "fisher", AddFishing);
        AddEnemy(TileObject.Type.Enemy10, "lava_lizard", "lava", AddBurning);
        AddEnemy(TileObject.Type.Enemy12, "flat_turtle_2", "turtle", static view => AddArmor(view, "flat_turtle", 2), isTough: true, canSwim: true);
        AddEnemy(TileObject.Type.Enemy13, "static_lizard", "static");
        AddEnemy(TileObject.Type.EnemyWaterFrog, "water_frog", "water_frog", AddDiving, canSwim: true);
        AddEnemy(TileObject.Type.EnemyTurtleCactus, "cactus_turtle_3", "cactus", static view =>
        {
            AddArmor(view, "cactus_turtle", 3);
            view.Object.Add<CactusController>();
        }, isTough: true);
    }

    /// <summary>
    /// Toughness takes two things together: isTough leaves out the plain disappear controller, and
    /// a teach step that calls AddArmor adds ArmorPigDisappearController instead. With the flag
    /// alone an enemy would have neither controller, and with AddArmor alone it would have both.
    /// </summary>
    private void AddEnemy(
        TileObject.Type type, string skin, string paper = "lizard", Action<TileObjectView>? teach = null, bool isTough = false,
        bool canSwim = false) =>
        m_enemyTemplates.Add(new(type, new Template(skin, made =>
        {
            // The flat turtle carries its load high and looks out below it.
            bool isFlat = type == TileObject.Type.Enemy12;
            var view = made.AddPieceView();
            view.AddFigure("beast", skin);
            view.AddWave(new Vector2(0, isFlat ? -0.24f : 0.02f), 0.88f);
            view.AddMarks();
            view.m_soundOnTakeDamage = "enemy_hit";
            // Set before the controllers are made, because the disappear and drown controllers and
            // AddArmor take their goal from this field. Moved further down, they would pick up
            // whatever the view held before.
            view.m_flyingLevelGoal = BoardGoal.Beast(skin);

            made.Add(new EnemyAppearController { m_landingAudioEvents = ["enemy_land"] });
            if (!isTough)
                made.Add(new DisappearControllerBase { m_particles = BoardEffect.Template("paper_" + paper), m_flyingLevelGoal = view.m_flyingLevelGoal });
            // The stars get a pivot part of their own, 0.42 above the centre, or 0.08 for the flat
            // turtle with its low head.
            made.Add(new StunControllerBase
            {
                m_animHit = "HIT",
                m_animStunned = "STUNNED",
                m_stars = BoardEffect.Template("stun_stars"),
                m_starsPivot = made.AddPart("Stars", new Vector2(0, isFlat ? 0.08f : 0.42f)),
            });
            made.Add(new DrownController { m_animDrown = "DROWN", m_soundOnDrown = "water_splash", m_flyingLevelGoal = view.m_flyingLevelGoal });
            made.Add(new MovementControllerBase { m_animMove = ByDirection("MOVE"), m_soundOnMove = "enemy_walk", m_soundOnSwim = "water_splash" });
            made.Add(Falling(view, "DROWNING"));
            made.Add(new InteractionController
            {
                m_animInteractions = ["ANSWER_RIGHT", "ANSWER_LEFT"],
                m_audioEventOnInteraction = "enemy_idle",
                m_animPanicking = "PANIC",
                m_panickingAudioEvent = "enemy_scared",
            });
            made.Add(new HintController { m_animHint = "HINT", m_animHintInWater = "HINT" });
            // Runs once the shared fields of the view are set and before the idle controllers are
            // added. Enemy1 and Enemy13 pass no lesson and skip it.
            teach?.Invoke(view);
            // Two kinds need a subclass with their own idle behaviour. WithHabits then fills the
            // base fields alike for them and for the default, leaving the ready clips given to
            // Enemy5 untouched.
            made.Add(WithHabits(type switch
            {
                TileObject.Type.Enemy5 => new IdleActivitiesFishingLizard
                {
                    m_animReadyTransition = ["READY_1_START", "READY_2_START"],
                    m_animReadyForAttack = ["READY_1", "READY_2"],
                    m_soundOnThrowReady = "enemy_idle",
                },
                TileObject.Type.EnemyWaterFrog => new IdleActivitiesWaterFrog(),
                _ => new IdleActivitiesController(),
            }));
            // The floating clip is named where canSwim or isTough holds, so Enemy2 gets it through
            // its armour without being marked as a swimmer.
            made.Add(new IdleControllerBase
            {
                m_animLoopIdle = "IDLE",
                m_animIdleFloating = canSwim || isTough ? "IDLE_FLOAT" : "",
                m_animDrowning = "DROWNING",
                m_animStunned = "STUNNED",
            });
        })));

    /// <summary>
    /// Changes the object it is given and returns the same one, so that it can wrap the creation
    /// inside the call to Add. A field named here overrides what an initializer gave it.
    /// </summary>
    private static T WithHabits<T>(T idle) where T : IdleActivitiesController
    {
        idle.m_animLoopIdle = "IDLE";
        idle.m_animIdleActivity = ["IDLE_1", "IDLE_2", "IDLE_3"];
        idle.m_idleActivityAudioEvents = ["", "enemy_idle"];
        idle.m_animInteractions = ["TEASE_LEFT", "TEASE_RIGHT"];
        idle.m_audioEventOnInteraction = "enemy_idle";
        idle.m_isCanStartInteraction = true;
        return idle;
    }

    /// <summary>A skin for each point of armour, from none to the whole.</summary>
    private static void AddArmor(TileObjectView view, string skin, int armor)
    {
        // The skin name also picks the effects: cactus_turtle throws leaf chips and leaves cactus
        // paper, while any other name gets wood and turtle paper.
        view.m_particlesOnTakeDamage = BoardEffect.Template(skin == "cactus_turtle" ? "chips_leaf" : "chips_wood");
        // Skins are listed by the armour left, so the index is the number in the name. An armour
        // of 3 gives Range(0, 4) and the four names turtle_0 to turtle_3; without the + 1 the
        // undamaged skin would be missing.
        view.Object.Add(new ArmorPigController
        {
            m_animHit = "HIT",
            m_skins = [.. Enumerable.Range(0, armor + 1).Select(left => $"{skin}_{left}")],
        });
        string paper = skin == "cactus_turtle" ? "paper_cactus" : "paper_turtle";
        // Takes the place of the plain disappear controller that AddEnemy leaves out for tough
        // enemies, with one effect for a death without the barrel and a double one for a death
        // with it.
        view.Object.Add(new ArmorPigDisappearController
        {
            m_particlesDeathWithoutBarrel = BoardEffect.Template(paper),
            m_particlesDeathWithBarrel = Both(paper, "shatter_wood"),
            m_flyingLevelGoal = view.m_flyingLevelGoal,
        });
    }

    private static void AddDiving(TileObjectView view)
    {
        view.Object.Add(new HideControllerBase { m_animHide = "HIDE", m_audioEventOnEnemyHide = "water_splash" });
        view.Object.Add(new AttackFrogController { m_animAttack = "SURFACE", m_audioEventOnEnemyAppear = "frog_croak" });
    }

    /// <summary>
    /// The landing effect is shifted by (-0.5, -0.5), the exact opposite of the resting place (0.5,
    /// 0.5) passed to AddThrow, so change the two together.
    /// </summary>
    private static void AddSpitting(TileObjectView view) => AddThrow(view, "effects/goo_ball", new Vector2(0.5f), new Vector2(0, 0.25f), new AttackSnakeController
    {
        m_animAttack = "SPIT",
        m_launchAudioEvent = "snake_spit",
        m_hitAudioEvent = "goo_splat",
        m_animReload = "RELOAD",
        m_duration = 0.7f,
        // It aims half a cell too far down and left, which its place of rest makes good.
        m_particlesOnProjectileLanded = Placed("goo_lands", new Vector3(-0.5f, -0.5f, 0), Vector3.One),
    });

    private static void AddFishing(TileObjectView view) => AddThrow(view, "effects/bobber", Vector2.Zero, new Vector2(0.42f, 0.1f), new AttackSnakeController
    {
        m_animAttack = "CAST",
        m_launchAudioEvent = "lizard_cast",
        m_hitAudioEvent = "block_hit",
        m_duration = 0.5f,
        m_projectileTargetAngle = 360,
    });

    private static void AddBurning(TileObjectView view) => AddThrow(view, "effects/lava_ball", Vector2.Zero, new Vector2(0, 0.2f), new AttackSnakeController
    {
        m_animAttack = "ATTACK",
        m_launchAudioEvent = "enemy_attack",
        m_hitAudioEvent = "explosion",
        m_animReload = "RELOAD",
        m_duration = 0.8f,
        m_particlesOnProjectileLanded = BoardEffect.Template("lava_lands"),
    });

    /// <summary>
    /// Creates the hidden sprite, fills the fields that the throwers share and adds the attack
    /// last, when it is complete. The caller's initializer has already run by then, so a scale or
    /// failure clip given there would be overwritten here.
    /// </summary>
    private static void AddThrow(TileObjectView view, string picture, Vector2 rest, Vector2 mouth, AttackSnakeController attack)
    {
        var thrown = view.Object.AddHidden("Thrown", picture, rest);
        thrown.Add(new DrawLayer { Layer = BoardEffect.Layer });
        // Both points are given relative to the enemy, but the muzzle is measured from the resting
        // sprite. For the snake that is (0, 0.25) - (0.5, 0.5) = (-0.5, -0.25); the other two rest
        // at zero, so their muzzle equals the mouth.
        thrown.Add(new ThrownThing { m_muzzle = mouth - rest });
        attack.m_spriteFlyingGoo = thrown.Get<Picture>();
        attack.m_animAttackFailed = "ATTACK_FAILED";
        attack.m_soundOnThrowFail = "enemy_scared";
        attack.m_minScale = 0.8f;
        attack.m_maxScale = 1.7f;
        attack.m_scaleCoeff = 0.9f;
        view.Object.Add(attack);
    }

    /// <summary>An effect for whoever spawns it at another place or size than its own.</summary>
    private static Template Placed(string effect, Vector3 offset, Vector3 scale) => new(effect, made =>
    {
        // Offset and scale go on an inner part, which leaves the root's own transform free for
        // whoever spawns the effect.
        var inner = made.AddPart("Effect");
        inner.Transform.LocalPosition = offset;
        inner.Transform.LocalScale = scale;
        inner.Add(new DrawLayer { Layer = BoardEffect.Layer });
        inner.Add<ParticleEffect>().Load(effect);
        made.Add(new Vanish { Seconds = 3 });
    });

    /// <summary>
    /// Joins two effects under one root, so that a field which holds a single template can play
    /// both. The template is named after the first, and the parts after their effects.
    /// </summary>
    private static Template Both(string first, string second) => new(first, made =>
    {
        foreach (string effect in (string[])[first, second])
        {
            var part = made.AddPart(effect);
            part.Add(new DrawLayer { Layer = BoardEffect.Layer });
            part.Add<ParticleEffect>().Load(effect);
        }

        made.Add(new Vanish { Seconds = 3 });
    });
}
