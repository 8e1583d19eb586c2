using System.Collections;
using System.Reflection;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Player;

namespace Plumora.Game.BoardView;

public class CatalogueTests
{
    private const string Board = "2 3 2\n3 2 3";

    /// <summary>These become other kinds before anybody sees them, or are no pieces at all.</summary>
    private static readonly TileObject.Type[] s_neverSeen =
    [
        TileObject.Type.Empty, TileObject.Type.MatchableRandom, TileObject.Type.MatchableRandom1, TileObject.Type.MatchableRandom2,
        TileObject.Type.MatchableRandom3, TileObject.Type.Hammer, TileObject.Type.FishBasket, TileObject.Type.FishBasketChained,
    ];

    [Fact]
    public void Every_piece_that_a_level_can_hold_has_a_look_whose_pictures_exist()
    {
        using var stage = new GameStage().StartLevel(Board);
        var complaints = Listen();
        var factory = new TileObjectFactory(null!, new GameRandom(1), null);
        foreach (var type in Enum.GetValues<TileObject.Type>().Except(s_neverSeen))
        {
            bool isDrawnAtRandom = type == TileObject.Type.Static9;
            var piece = factory.CreateTileObject(1, 1, type, !isDrawnAtRandom);
            (piece.TileX, piece.TileY) = (1, 1);
            var view = stage.View.CreateTileObjectView(piece, 1, 1, false);
            Assert.True(view is { m_sprite.Sprite: not null } or { m_animation.Skin: not null }, $"{type} can't be seen");
            stage.World.Step();
            view.Object.RemoveNow();
        }

        foreach (var type in Enum.GetValues<GridTile.Type>())
            Assert.NotNull(Match3GameData.Instance!.GetTileViewTemplate(type));
        foreach (var type in Enum.GetValues<GridTile.SubType>().Skip(1))
            Assert.NotNull(Match3GameData.Instance!.GetTileSubTypeViewTemplate(type));
        foreach (var type in Enum.GetValues<TileObject.Type>().Where(TileObject.IsHeroType))
            Assert.NotNull(Match3GameData.Instance!.GetHeroLaunchingTemplate(type));
        Assert.Empty(complaints);
    }

    /// <summary>A misspelt name shows nothing, plays nothing, and nobody is told.</summary>
    [Fact]
    public void Everything_that_templates_name_exists()
    {
        using var stage = new GameStage().StartLevel(Board);
        var data = Match3GameData.Instance!;
        var bank = new SoundBank(ContentFiles.Default);
        var missing = new SortedSet<string>();
        var templates = Enum.GetValues<TileObject.Type>().Except(s_neverSeen).Select(type => data.GetTileObjectViewTemplate(type)!)
            .Concat(data.m_heroesLaunching.Select(info => info.viewTemplate)).Distinct();
        foreach (var template in templates)
        {
            // Only looked at: hidden, so that nothing of it runs.
            var piece = new SceneObject("Hidden") { ActiveSelf = false };
            var copy = template.Copy(piece);
            var figures = copy.GetAllBelow<Figure>(includeHidden: true);
            foreach (var component in copy.GetAllBelow<Component>(includeHidden: true))
            {
                if (component is Picture { Sprite: null } picture && picture.Object.ActiveSelf && picture.Name is not ("Content" or "Picture"))
                    missing.Add($"{template.Name}: picture of {picture.Name}");
                foreach (var field in component.GetType().GetFields())
                {
                    foreach (string name in TextsOf(field.GetValue(component)))
                    {
                        bool isThere = IsAnimation(field) ? figures.Exists(figure => figure.Data!.FindAnimation(name) != null)
                            : field.Name == "m_skins" ? figures.Exists(figure => figure.Data!.FindSkin(name) != null)
                            : !IsSound(field) || bank.FindRecipe(name) != null;
                        if (!isThere)
                            missing.Add($"{template.Name}: {component.GetType().Name}.{field.Name} {name}");
                    }
                }
            }
        }

        Assert.Empty(missing);
    }

    [Fact]
    public void Held_matchables_share_the_template_of_their_colour_and_missing_ones_are_told()
    {
        using var stage = new GameStage().StartLevel(Board);
        var data = Match3GameData.Instance!;
        var complaints = Listen();
        Assert.Same(data.GetTileObjectViewTemplate(TileObject.Type.Matchable2), data.GetTileObjectViewTemplate(TileObject.Type.MatchableInIce2));
        Assert.Same(data.GetTileObjectViewTemplate(TileObject.Type.Matchable8), data.GetTileObjectViewTemplate(TileObject.Type.MatchableInGoo8));
        Assert.Same(data.GetTileObjectViewTemplate(TileObject.Type.Matchable6), data.GetTileObjectViewTemplate(TileObject.Type.DryMatchable6));
        Assert.Empty(complaints);

        Assert.Null(data.GetTileObjectViewTemplate(TileObject.Type.Hammer));
        Assert.Contains("Hammer", Assert.Single(complaints));
        Assert.Null(data.GetHeroLaunchingTemplate(TileObject.Type.Enemy1));
    }

    [Theory]
    [InlineData(TileObject.Type.Matchable8, "pieces/pebble")]
    [InlineData(TileObject.Type.Blocker4, "pieces/cask_2")]
    [InlineData(TileObject.Type.LavaGoo, "pieces/lava_goo")]
    [InlineData(TileObject.Type.FishBasket, "pieces/fish_basket")]
    [InlineData(TileObject.Type.MatchableInIce3, "pieces/leaf+pieces/ice_2")]
    [InlineData(TileObject.Type.Fish, "pieces/fish")]
    [InlineData(TileObject.Type.GemblockMarble1, "pieces/marble_1_3")]
    [InlineData(TileObject.Type.ExtraMoves5, "pieces/extra_moves_5")]
    [InlineData(TileObject.Type.Hero1, null)]
    public void A_spawner_shows_what_comes_next(TileObject.Type type, string? picture)
    {
        using var stage = new GameStage().StartLevel(Board);
        Assert.Equal(picture, Match3GameData.Instance!.GetSpawnerTileSprite(type)?.Name);
    }

    [Fact]
    public void The_light_of_a_cell_depends_on_who_lights_it()
    {
        using var stage = new GameStage().StartLevel(Board);
        var data = Match3GameData.Instance!;
        int IndexOf(TileObject.Type type) => data.m_tileHighlightSprites.IndexOf(data.GetTileHighlightSprite(type));
        Assert.Equal([3, 3, 1, 2, 4, 0], Array.ConvertAll(
            (TileObject.Type[])[TileObject.Type.Matchable1, TileObject.Type.HeroHuge1, TileObject.Type.Hero2, TileObject.Type.Hero3,
                TileObject.Type.Hero4, TileObject.Type.Hero1],
            IndexOf));
        Assert.Same(data.GetTileHighlightSpriteByIndex(0), data.GetTileHighlightSpriteByIndex(-1));
        Assert.Same(data.GetTileHighlightSpriteByIndex(0), data.GetTileHighlightSpriteByIndex(99));
    }

    [Fact]
    public void Each_enemy_and_boss_has_a_goal_icon_of_its_own()
    {
        using var stage = new GameStage().StartLevel(Board);
        var data = GameData.Instance!;
        string?[] icons =
        [
            .. Enum.GetValues<TileObject.Type>().Where(TileObject.IsEnemyType).Select(data.GetObjectiveEnemyIcon).OfType<string>(),
            data.ObjectiveGrandhogIcon, data.ObjectiveVacuumPigIcon, data.ObjectiveTruffleHogIcon,
        ];
        Assert.Equal(12, icons.Distinct().Count());
        Assert.All(icons, static icon => Assert.NotNull(Pictures.Get(icon)));
    }

    private static bool IsAnimation(FieldInfo field) => field.Name.StartsWith("m_anim", StringComparison.Ordinal);

    private static bool IsSound(FieldInfo field) =>
        field.Name.Contains("audioEvent", StringComparison.OrdinalIgnoreCase) || field.Name.StartsWith("m_sound", StringComparison.Ordinal);

    private static IEnumerable<string> TextsOf(object? value) => value switch
    {
        string text => text.Length > 0 ? [text] : [],
        IEnumerable texts => texts.OfType<string>().Where(text => text.Length > 0),
        _ => [],
    };

    private static List<string> Listen()
    {
        var heard = new List<string>();
        Log.Sink = (severity, line) =>
        {
            if (severity != LogSeverity.Info && !line.StartsWith("AudioWrapper"))
                heard.Add(line);
        };
        return heard;
    }
}
