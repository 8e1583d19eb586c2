/*
 * Registers lava, gem blocks and the fish among the catalogue's templates. Lava and gem blocks are
 * built in two steps, Block for the body and Finish for the front parts, effects and controllers,
 * with their own additions in between. The fish skips both and is put together from a figure,
 * hidden chains and a DuckController.
 */
using System.Numerics;
using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>Lava, gem blocks and the fish.</summary>
public sealed partial class Match3GameData
{
    private void AddLava()
    {
        m_otherTemplates.Add(new(TileObject.Type.Lava, Glowing("pieces/lava", "lava_lands", "lava_spread")));
        m_otherTemplates.Add(new(TileObject.Type.LavaGoo, Glowing("pieces/lava_goo", "goo_bursts", "goo_hit", 0.25f)));
        // Types count from zero and pictures from one: i = 0 pairs ColoredLava1 with gemblock_1,
        // and i = 7 pairs the eighth type with gemblock_8. The loop relies on the enum values
        // being consecutive.
        for (int i = 0; i < MatchableNames.Length; i++)
            m_coloredLavaTemplates.Add(new(TileObject.Type.ColoredLava1 + i, GemBlock(i + 1)));
    }

    private void AddFish()
    {
        // Three types share one template. The chains are built hidden for all of them and handed
        // to DuckController, so the template itself doesn't tell the kinds apart.
        m_otherTemplates.Add(new(TileObject.Type.Fish, Fish));
        m_otherTemplates.Add(new(TileObject.Type.FishBasket, Fish));
        m_otherTemplates.Add(new(TileObject.Type.FishBasketChained, Fish));
    }

    /// <summary>
    /// The same picture is laid over itself with additive blending and pulses between zero and the
    /// given opacity, which brightens the piece without a second image. LavaGoo peaks at 0.25
    /// instead of the default 0.45.
    /// </summary>
    private static Template Glowing(string picture, string burst, string hitSound, float glowing = 0.45f) => new(picture, made =>
    {
        var view = Block(made, [Pictures.Get(picture)!]);
        var glow = view.m_sprite!.Object.AddSprite("Glow", picture);
        glow.Blend = BlendMode.Additive;
        glow.Object.Add(new Pulse { LeastOpacity = 0, MostOpacity = glowing, Seconds = 1.7f, Under = view.m_sprite });
        view.m_flyingLevelGoal = BoardGoal.Template(picture);
        Finish(view, "chips_stone", burst, hitSound, "explosion");
    });

    private static Template GemBlock(int color) => new("GemBlock", made =>
    {
        var view = Block(made, BoardDress.ByHitsLeft("pieces/gemblock_" + color, 3));
        // Block and Finish leave the goal unset, so it is chosen here, with the picture for three
        // hits left, the full count passed to ByHitsLeft.
        view.m_flyingLevelGoal = BoardGoal.Template($"pieces/gemblock_{color}_3");
        made.Add(new GemBlockController
        {
            m_particlesOnTakeDamage = BoardEffect.Template("glimmer"),
            m_particlesDetonationBeforeDestroy = BoardEffect.Template("arrival"),
        });
        made.Add(new RumbleController { m_usePositionalRumble = true, m_rumbleOffset = 0.035f, m_positionalRumbleSpeed = 30 });
        Finish(view, "chips_ice", "shatter_gem", "marble_clack", "explosion");
    });

    private static Template Fish { get; } = new("Fish", static made =>
    {
        var view = made.AddPieceView();
        view.AddFigure("bird", "DUCK_IN_CAGE");
        // Made before the controllers because DuckController takes the part itself as m_chains.
        var chains = made.AddHidden("Chains", "pieces/chains");
        view.AddWave(new Vector2(0, 0.02f));
        view.AddMarks();
        view.m_particlesOnTakeDamage = BoardEffect.Template("chips_wood");
        view.m_soundOnTakeDamage = "block_hit";
        made.Add(new DuckController
        {
            m_animHappyInCage = "HAPPY_IN_CAGE",
            m_animLoopJumpToPool = "JUMP_TO_POND",
            m_animIdleActivityInWater = "IDLE_WATER",
            m_animFlyAway = "FLY_AWAY",
            m_animFlyAwayFromPool = "FLY_AWAY_FROM_POND",
            m_waterSplashEffect = BoardEffect.Template("splash"),
            m_chains = chains,
        });
        made.Add(Falling(view));
        made.Add(Idle());
    });
}
