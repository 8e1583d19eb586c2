using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.BoardView;

/// <summary>What lies in the way: crates, stones, coconuts, chutes, the mushroom, the flower; and the pieces that give something.</summary>
public sealed partial class Match3GameData
{
    private void AddStatics()
    {
        AddStatic(TileObject.Type.Static1, "crate", 2, isWood: true);
        AddStatic(TileObject.Type.Static2, "stone", 2);
        AddStatic(TileObject.Type.Static3, "crate", 1, isWood: true);
        AddStatic(TileObject.Type.Static5, "crate", 3, isWood: true);
        AddStatic(TileObject.Type.Static6, "stone", 3);
        AddStatic(TileObject.Type.Static7, "reinforced", 2, isWood: true);
        AddStatic(TileObject.Type.Static8, "stone", 1);
        m_staticTemplates.Add(new(TileObject.Type.Static4, Plain("pieces/rock", "chips_stone", "shatter_stone")));
        m_staticTemplates.Add(new(TileObject.Type.StaticRandom, Plain("pieces/rock", "chips_stone", "shatter_stone")));
        m_staticTemplates.Add(new(TileObject.Type.Static9, Container));
        m_staticTemplates.Add(new(TileObject.Type.Static10, Plain("pieces/mud", "chips_mud", "chips_mud", "mud_clear", "mud_clear")));
        m_staticTemplates.Add(new(TileObject.Type.Static11, Goo));
        m_staticTemplates.Add(new(TileObject.Type.StaticMushroom, Mushroom));
        m_staticTemplates.Add(new(TileObject.Type.StaticFlower, Flower));
        m_bigObjectsTemplates.Add(new(TileObject.Type.StaticHuge1, new Template("Huge", static made =>
        {
            var middle = new Vector2(0.5f);
            var view = Block(made, BoardDress.ByHitsLeft("pieces/huge", 2), middle, 2);
            Finish(view, "chips_stone", "shatter_stone", "block_hit", "block_break", middle, 2);
        })));
    }

    private void AddBlockers()
    {
        for (int health = 1; health <= 3; health++)
            AddBlocker(TileObject.Type.Blocker1 + health - 1, "coconut", health);
        AddBlocker(TileObject.Type.Blocker4, "cask", 2);

        void AddBlocker(TileObject.Type type, string art, int health) => m_blockersTemplates.Add(new(type, new Template(type.ToString(), made =>
        {
            var view = Block(made, BoardDress.ByHitsLeft("pieces/" + art, health), size: 0.9f, isSwaying: true);
            view.m_flyingLevelGoal = BoardGoal.Template($"pieces/{art}_{health}");
            Finish(view, "chips_wood", "shatter_wood", "block_hit", "block_break");
        })));
    }

    private void AddOthers()
    {
        AddDeflector(TileObject.Type.DeflectorLeftDown, "left_down");
        AddDeflector(TileObject.Type.DeflectorLeftUp, "left_up");
        AddDeflector(TileObject.Type.DeflectorRightDown, "right_down");
        AddDeflector(TileObject.Type.DeflectorRightUp, "right_up");
        for (int i = 0; i < 5; i++)
        {
            m_extraMovesTemplates.Add(new(TileObject.Type.ExtraMoves1 + i, ExtraMoves($"pieces/extra_moves_{i + 1}")));
            m_grassRollsTemplates.Add(new(TileObject.Type.GrassRollHP1 + i, GrassRoll(i + 1)));
        }

        for (int i = 0; i < MatchableNames.Length; i++)
            m_gemblockMarbleTemplates.Add(new(TileObject.Type.GemblockMarble1 + i, Marble(i + 1)));

        void AddDeflector(TileObject.Type type, string sides) =>
            m_otherTemplates.Add(new(type, Plain("pieces/deflector_" + sides, "chips_wood", "shatter_wood")));
    }

    private void AddStatic(TileObject.Type type, string art, int health, bool isWood = false) =>
        m_staticTemplates.Add(new(type, new Template(type.ToString(), made =>
        {
            var view = Block(made, BoardDress.ByHitsLeft("pieces/" + art, health));
            view.m_flyingLevelGoal = BoardGoal.Template($"pieces/{art}_{health}");
            Finish(view, isWood ? "chips_wood" : "chips_stone", isWood ? "shatter_wood" : "shatter_stone", "block_hit", "block_break");
        })));

    private static Template Plain(string picture, string chips, string shatter, string hit = "block_hit", string broken = "block_break") =>
        new(picture, made => Finish(Block(made, [Pictures.Get(picture)!]), chips, shatter, hit, broken));

    private static Template Container { get; } = new("Container", static made =>
    {
        var view = Block(made, [Pictures.Get("pieces/container_back")!]);
        var sprite = view.m_sprite!.Object;
        var content = sprite.AddSprite("Content", null, new Vector2(0, 0.03f), 0.68f);
        sprite.AddSprite("Front", "pieces/container_front");
        made.Add(new ContainerContent { m_content = content });
        Finish(view, "chips_wood", "shatter_wood", "block_hit", "block_break");
    });

    private static Template Goo { get; } = new("Goo", static made =>
    {
        var view = Block(made, [Pictures.Get("pieces/goo")!], isSwaying: true);
        view.m_flyingLevelGoalGoo = BoardGoal.Template("pieces/goo");
        Finish(view, "chips_goo", "pop_goo", "goo_hit", "goo_splat");
    });

    private static Template Mushroom { get; } = new("Mushroom", static made =>
    {
        var view = made.AddPieceView();
        var body = view.AddBody();
        view.AddShadow(new Vector2(0, -0.42f), 0.7f, body);
        view.m_sprite = body.AddSprite("Sprite", "pieces/mushroom");
        view.AddWave();
        view.AddMarks();
        view.m_flyingLevelGoal = BoardGoal.Template("pieces/mushroom");
        view.m_soundOnDestroy = "flower_hit";
        made.Add(new MushroomController
        {
            m_particlesOnSpawn = BoardEffect.Template("mushroom_spores"),
            m_particlesOnActivate = BoardEffect.Template("mushroom_wakes"),
            m_particlesOnDeactivate = BoardEffect.Template("mushroom_sleeps"),
            m_particlesOnDestroyActive = BoardEffect.Template("chips_petal"),
            m_particlesOnDestroyInactive = BoardEffect.Template("mushroom_sleeps"),
        });
        made.Add<MushroomDisappearController>();
        made.Add<MushroomFace>();
        made.Add<TrembleController>();
        made.Add<FloatingController>();
        made.Add<Animator>().Load("mushroom");
    });

    private static Template Flower { get; } = new("Flower", static made =>
    {
        var view = made.AddPieceView();
        var body = view.AddBody();
        view.AddShadow(new Vector2(0, -0.42f), 0.8f, body);
        view.m_sprites = [Pictures.Get("pieces/flower_0")!, Pictures.Get("pieces/flower_1")!, Pictures.Get("pieces/flower_2")!];
        view.m_sprite = body.AddPart("Sprite").Add(new Picture { Sprite = view.m_sprites[2] });
        view.AddWave();
        view.AddMarks();
        view.m_flyingLevelGoal = BoardGoal.Template("pieces/flower_2");
        made.Add(new FlowerController
        {
            m_soundOnDamage = "flower_hit",
            m_soundOnDestroy = "flower_hit",
            m_particlesOnTakeDamage = BoardEffect.Template("chips_petal"),
            m_particlesOnDestroy = BoardEffect.Template("shatter_flower"),
            m_animator = made.Add<Animator>().Load("flower"),
        });
        made.Add<TrembleController>();
        made.Add<FloatingController>();
    });

    private static Template ExtraMoves(string picture) => new(picture, made =>
    {
        var view = Block(made, [Pictures.Get(picture)!], size: 0.9f, isSwaying: true);
        view.m_sprite!.Object.Add(new Breathe { Amount = 0.04f });
        view.m_flyingLevelGoal = BoardGoal.Template(picture);
        Finish(view, "arrival", "arrival", "", "extramoves_collect");
    });

    private static Template GrassRoll(int health) => new("GrassRoll", made =>
    {
        var view = Block(made, BoardDress.ByHitsLeft("pieces/grass_roll", health), size: 0.9f, isSwaying: true);
        Finish(view, "chips_leaf", "chips_leaf", "grass_roll", "grass_roll");
    });

    private static Template Marble(int color) => new("Marble", made =>
    {
        var view = Block(made, BoardDress.ByHitsLeft("pieces/marble_" + color, 3), size: 0.9f, isSwaying: true);
        view.m_flyingLevelGoal = BoardGoal.Template($"pieces/marble_{color}_3");
        made.Add(new GemBlockController
        {
            m_isGemblockMarble = true,
            m_particlesOnTakeDamage = BoardEffect.Template("glimmer"),
            m_particlesDetonationBeforeDestroy = BoardEffect.Template("shatter_gem"),
        });
        made.Add(new RumbleController { m_useRotationalRumble = true, m_rotationalRumbleSpeed = 12 });
        Finish(view, "chips_ice", "shatter_gem", "marble_clack", "marble_clack");
    });
}
