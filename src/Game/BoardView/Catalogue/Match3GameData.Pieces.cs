/*
 * Builds the plain matchables and holds the pieces other templates are assembled from. AddPieces
 * is the entry: it fills the matchable lists, calls the method for each other group, and ends with
 * the highlight and spawner icon lists, which are read by position. Matchable makes a whole piece
 * in one builder, while Block and Finish split the work for pieces with hits, so that callers can
 * add their own parts in between. MatchableNames ties it together, since its order fixes types,
 * pictures and icon positions.
 */
using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>What plain pieces look like.</summary>
public sealed partial class Match3GameData
{
    /// <summary>A little air between neighbours.</summary>
    private const float MatchableScale = 0.92f;

    /// <summary>The eight matchables in their order; the names of their pictures, shapes and bursts.</summary>
    internal static readonly string[] MatchableNames = ["shell", "plum", "leaf", "starfruit", "berry", "orange", "blossom", "pebble"];

    /// <summary>
    /// Entry i dresses Matchable1 + i. The count of five matches the range in IsThemeMatchable and
    /// the step of 5 in GetSpawnerTileSprite, so a sixth name would need both changed.
    /// </summary>
    private static readonly string[] s_festivalMatchables =
        ["festival_kite", "festival_lantern", "festival_sweet", "festival_bell", "festival_fan"];

    private void AddPieces()
    {
        for (int i = 0; i < MatchableNames.Length; i++)
            m_matchableTemplates.Add(new(TileObject.Type.Matchable1 + i, Matchable(MatchableNames[i])));
        // These reuse the types Matchable1 to Matchable5, so they go to a list of their own; in
        // the common map they would be duplicate keys.
        for (int i = 0; i < s_festivalMatchables.Length; i++)
            m_themeMatchableTemplates.Add(new(TileObject.Type.Matchable1 + i, Matchable(s_festivalMatchables[i])));
        AddStatics();
        AddBlockers();
        AddBirds();
        AddEnemies();
        AddBosses();
        AddLava();
        AddFish();
        AddOthers();
        AddTileHighlights();
        AddSpawnerIcons();
    }

    /// <summary>
    /// Parts are created before the controllers because IceController, DryCover and the token
    /// controllers are handed the hidden parts made above them. The name has to exist as a piece
    /// picture, as effects/shape_ and as the pop_ and swept_ bursts.
    /// </summary>
    private static Template Matchable(string name) => new(name, made =>
    {
        var view = made.AddPieceView();
        var body = view.AddBody();
        view.AddShadow(new Vector2(0, -0.4f), 0.72f, body);
        var life = body.AddPart("Life");
        view.Life = life.Add<PieceLife>();

        var rims = made.Add<HighlightController>();
        string glow = "effects/shape_" + name;
        // These rims hang from Life, beside the sprite and not under it, so the piece's scale is
        // written into the number: 0.92 * 1.2 = 1.104. The goo and ice rims use the pebble shape
        // at fixed sizes, whatever the piece.
        rims.m_rimLightEffectColored = life.AddHidden("RimColored", glow, default, MatchableScale * 1.2f);
        rims.m_rimLightEffectGooColored = life.AddHidden("RimGooColored", "effects/shape_pebble", default, 1.36f);
        rims.m_rimLightEffectGoo = life.AddHidden("RimGoo", "effects/shape_pebble", default, 1.26f);
        rims.m_rimLightEffectIceColored = life.AddHidden("RimIceColored", "effects/shape_pebble", default, 1.3f);
        rims.m_rimLightEffectIce = life.AddHidden("RimIce", "effects/shape_pebble", default, 1.2f);

        view.m_sprite = life.AddSprite("Sprite", "pieces/" + name, default, MatchableScale);
        var sprite = view.m_sprite.Object;
        // A white shape before the piece lights it up from within.
        var shine = sprite.AddPart("Shine");
        shine.Add(new OpacityGroup { Opacity = 0.26f });
        rims.m_rimLightEffect = shine.AddHidden("Rim", glow);
        rims.m_rimLightEffect.Get<Picture>()!.Blend = BlendMode.Additive;
        // The covers are children of the sprite, which is scaled by 0.92. A scale of 1 / 0.92,
        // about 1.087, cancels that, so that goo, ice and dry covers come out at full size.
        const float Whole = 1 / MatchableScale;
        var dry = sprite.AddHidden("Dry", "pieces/dry_cover", default, Whole);
        view.m_spriteGoo = sprite.AddHidden("Goo", "pieces/goo_cover", default, Whole);
        view.m_spriteIce = sprite.AddHidden("Ice", "pieces/ice_2", default, Whole);
        // A piece may carry several: each has a corner of its own.
        const float Corner = 0.3f;
        view.m_collectToken = sprite.AddHidden("CollectToken", "pieces/token_collect", new Vector2(Corner, Corner));
        view.m_bingoToken = sprite.AddHidden("BingoToken", "pieces/token_bingo", new Vector2(-Corner, Corner));
        view.m_raidToken = sprite.AddHidden("RaidToken", "pieces/token_raid", new Vector2(Corner, -Corner));
        view.AddWavesOfMatchable();
        view.AddMarks();

        // The effects follow the name, which gives festival pieces their own bursts too, while the
        // goo, ice and morph effects are common to all matchables.
        view.m_particlesOnDestroy = BoardEffect.Template("pop_" + name);
        view.m_particlesOnDestroyByHero = BoardEffect.Template("swept_" + name);
        view.m_particlesOnDestroyByWinningSequence = BoardEffect.Template("firework");
        view.m_particlesOnDestroyInGoo = BoardEffect.Template("pop_goo");
        view.m_particlesOnMorphIntoPyrra = BoardEffect.Template("morph_pyrra", "Pieces");
        view.m_particlesOnMorphIntoThudra = BoardEffect.Template("morph_thudra", "Pieces");
        view.m_particlesOnMorphIntoVexel = BoardEffect.Template("morph_vexel", "Pieces");
        view.m_particlesOnMorphIntoGlint = BoardEffect.Template("morph_glint", "Pieces");
        view.m_flyingLevelGoal = BoardGoal.Template("pieces/" + name);
        view.m_flyingLevelGoalGoo = BoardGoal.Template("pieces/goo");
        view.m_flyingLevelGoalIce = BoardGoal.Template("icons/goal_ice");

        made.Add(new DryCover { m_cover = dry });
        made.Add(new IceController
        {
            m_ice = view.m_spriteIce,
            m_iceSprite = view.m_spriteIce.Get<Picture>(),
            spriteIceHealth2 = Pictures.Get("pieces/ice_2"),
            spriteIceHealth1 = Pictures.Get("pieces/ice_1"),
            m_particlesOnDestroy = BoardEffect.Template("shatter_ice"),
        });
        made.Add(Token<CollectTokenController>(CollectLabel, view.m_collectToken));
        // Token gives both of its templates the same label. Here the collected one is then
        // replaced by the opening shell, and BingoLabel stays as the disappearing one.
        made.Add(Token<CollectBingoTokenController>(BingoLabel, view.m_bingoToken)).m_collectedTokenTemplate = FoundShell;
        made.Add(Token<CollectRaidTokenController>(RaidLabel, view.m_raidToken));
        made.Add<LuggageController>();
        made.Add<FloatingController>();
        made.Add<TutorialHighlighter>();
        made.Add<GameOverlayHighlighter>().m_renderersWithOffset.Add(new(made, 0));
        made.Add<Animator>().Load("piece");
    });

    /// <summary>
    /// The target is passed as a function, so the counter is looked up when the function is called
    /// and not when the template is created. Without a HUD it yields null.
    /// </summary>
    private static Template CollectLabel { get; } = PointsLabel("pieces/token_collect", target: static () => GameHUD.Instance?.TokenCounter);

    private static Template BingoLabel { get; } = PointsLabel("pieces/token_bingo");

    /// <summary>It opens, shows that a ball is in it, and goes.</summary>
    private static Template FoundShell { get; } = new("Shell", static made =>
    {
        made.Add(new DrawLayer { Layer = BoardEffect.Layer, Order = 10 });
        var shell = made.AddPart("Shell", new Vector2(0, -0.1f), 0.38f);
        shell.AddPart("Roof", new Vector2(0, 0.08f)).AddSprite("Inside", "bingo/shell_roof", new Vector2(0, 1.25f));
        shell.AddSprite("Bowl", "bingo/shell_bowl", new Vector2(0, -0.42f));
        // The sprite ends up at 0.76 - 1.18 = -0.42, the height of the bowl, so before a clip
        // moves it the lid lies right over the bowl. The part at 0.76 gives the lid a pivot of its
        // own.
        shell.AddPart("Lid", new Vector2(0, 0.76f)).AddSprite("Outside", "bingo/shell_lid", new Vector2(0, -1.18f));
        made.AddSprite("Ball", "bingo/ball_won", scale: 0.5f);
        made.Add<Animator>().Load("foundShell");
    });

    private static Template RaidLabel { get; } = PointsLabel("pieces/token_raid");

    private static T Token<T>(Template label, SceneObject token) where T : CollectTokenController, new() => new()
    {
        m_token = token,
        m_collectedTokenTemplate = label,
        m_disappearingTokenTemplate = label,
    };

    /// <summary>
    /// Without a target, RisingLabel still gets a function, one that returns null, so Target itself
    /// is not null.
    /// </summary>
    private static Template PointsLabel(string picture, string text = "", Func<UIRect?>? target = null) => new("Token", made =>
    {
        made.Add(new DrawLayer { Layer = BoardEffect.Layer, Order = 10 });
        var moved = made.AddPart("Moved");
        moved.AddSprite("Icon", picture, new Vector2(-0.25f, 0), 1.2f);
        var label = moved.AddPart("Text", new Vector2(0.25f, 0)).Add(new Label { Text = text, FontSize = 44, OutlineWidth = 5, Wrap = false });
        made.Add(new CollectToken { m_text = label });
        made.Add(new RisingLabel { m_moved = moved, Target = target ?? (static () => null) });
    });

    /// <summary>Everything with hits that the clips of plain pieces move: crates, stones, coconuts.</summary>
    private static TileObjectView Block(SceneObject made, List<Sprite> sprites, Vector2 at = default, float size = 1, bool isSwaying = false)
    {
        var view = made.AddPieceView();
        view.AddStackMarker();
        var body = view.AddBody(at);
        view.AddShadow(new Vector2(0, -0.44f * size), 0.95f * size, body);
        var life = body.AddPart("Life");
        view.Life = life.Add(new PieceLife { IsSteady = !isSwaying, DustOnLanding = BoardEffect.Template("dust") });
        view.m_sprites = sprites;
        view.m_sprite = life.AddPart("Sprite").Add(new Picture { Sprite = sprites.Count > 0 ? sprites[0] : null });
        return view;
    }

    /// <summary>Closes what <see cref="Block"/> began: the parts in front, then the controllers.</summary>
    private static void Finish(TileObjectView view, string chips, string shatter, string hitSound, string breakSound, Vector2 at = default, float size = 1)
    {
        view.AddWave(at, 0.8f * size);
        view.AddMarks(at, size);
        view.m_particlesOnTakeDamage = BoardEffect.Template(chips);
        view.m_particlesOnDestroy = BoardEffect.Template(shatter);
        // The hero and the winning sequence reuse the ordinary burst, so m_particlesOnDestroy has
        // to be assigned first. A caller that wants another burst must set it after Finish.
        view.m_particlesOnDestroyByHero = view.m_particlesOnDestroy;
        view.m_particlesOnDestroyByWinningSequence = view.m_particlesOnDestroy;
        view.m_soundOnTakeDamage = hitSound;
        view.m_soundOnDestroy = breakSound;
        view.Object.Add<TrembleController>();
        view.Object.Add<LuggageController>();
        view.Object.Add<FloatingController>();
        view.Object.Add<Animator>().Load("piece");
    }

    private void AddTileHighlights()
    {
        // The position is the number in the picture's name, and GetTileHighlightSprite picks 0 to
        // 4 by it.
        for (int i = 0; i < 5; i++)
            m_tileHighlightSprites.Add(Pictures.Get("cells/highlight_" + i));
    }

    /// <summary>
    /// The order here is a contract with GetSpawnerTileSprite, which finds icons by fixed
    /// positions: 0-7 matchables, 8-11 coconuts and cask, 12-14 lava, goo and basket, 15-22 iced
    /// matchables, 23 fish, 24-31 marbles, 32-36 extra moves. An icon inserted in the middle shifts
    /// all that follow.
    /// </summary>
    private void AddSpawnerIcons()
    {
        const string InIce = "+pieces/ice_2";
        foreach (string name in MatchableNames)
            AddIcon(name);
        foreach (string name in (string[])["coconut_1", "coconut_2", "coconut_3", "cask_2", "lava", "lava_goo", "fish_basket"])
            AddIcon(name);
        foreach (string name in MatchableNames)
            AddIcon(name + InIce);
        AddIcon("fish");
        for (int color = 1; color <= MatchableNames.Length; color++)
            AddIcon($"marble_{color}_3");
        for (int moves = 1; moves <= 5; moves++)
            AddIcon("extra_moves_" + moves);
        // The cover is the outer loop, so the five plain festival icons take positions 0-4 and the
        // five iced ones 5-9.
        foreach (string cover in (string[])["", InIce])
        {
            foreach (string name in s_festivalMatchables)
                m_themeSpawnerTileSprites.Add(Pictures.Get("pieces/" + name + cover));
        }

        // Adds the result even when it is null, since skipping one would move the later icons to
        // wrong positions.
        void AddIcon(string name) => m_spawnerTileSprites.Add(Pictures.Get("pieces/" + name));
    }
}
