using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

public sealed class HatchlingPictureTests : IDisposable
{
    private readonly SetClock m_clock = new();
    private readonly World m_world;

    public HatchlingPictureTests() => m_world = new World(m_clock) { OnFault = (_, fault) => throw fault };

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void What_is_worn_later_covers_what_is_worn_below()
    {
        var figure = new SceneObject("Hatchling").Add<Figure>();
        SkeletonCustomSkin.ApplySkin(figure, ["ch1_h1_pip", "nobody"], ["ch1_h2_dotty"]);
        int crest = figure.Data!.FindSlot("crest");
        Assert.Equal("CustomSkin", figure.Skin!.Name);
        Assert.Equal(figure.Data.FindSkin("ch1_h2_dotty")!.Parts[(crest, "")], figure.GetPart(crest));
        Assert.Contains((figure.Data.FindSlot("hand"), "shovel"), figure.Skin.Parts.Keys);
    }

    [Fact]
    public void Everybody_on_the_island_has_a_picture_and_a_stranger_none()
    {
        var island = new SceneObject("Island").Add<IslandData>();
        var pictures = new SceneObject("Pictures").Add<HatchlingThumbnailCache>();
        Assert.All(island.m_hatchlingsData, known => Assert.NotNull(pictures.GetThumbnail(known.stringId, "")));
        var pip = pictures.GetThumbnail("ch1_h1_pip", HatchlingThumbnailCache.NoOutfit);
        Assert.Equal("ch1_h1_pip_", pip!.Name);
        Assert.Same(pip, pictures.GetThumbnail("ch1_h1_pip", null));
        Assert.Null(pictures.GetThumbnail("ch1_h9_nobody", ""));
        Assert.Null(pictures.GetThumbnail("ch1_h1_pip", "ch1_h2_outfit1"));
    }

    [Fact]
    public void Of_the_pictures_made_for_a_while_the_one_unused_longest_gives_way()
    {
        _ = new SceneObject("Island").Add<IslandData>();
        var pictures = new SceneObject("Pictures").Add<HatchlingThumbnailCache>();
        foreach (string? outfit in (string?[])["ch1_h1_outfit1", null, "ch1_h1_outfit1", "ch1_h1_outfit2", "ch1_h1_outfit1", HatchlingThumbnailCache.NoOutfit])
        {
            Assert.NotNull(pictures.GetGeneratedThumbnail("ch1_h1_pip", outfit));
            m_clock.Now += TimeSpan.FromSeconds(1);
        }

        Assert.Equal((2, 4), (pictures.CacheHits, pictures.CacheMisses));
    }

    /// <summary>The screen is 576 pixels wide, half as many as the interface has units.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(672, true)]
    [InlineData(675, false)]
    [InlineData(-675, false)]
    public void A_card_counts_as_seen_from_a_pixel_on(float x, bool isSeen)
    {
        var canvas = Canvas.Make("Canvas");
        var card = canvas.AddBox("Card").Sized(200, 200).At(x, 0);
        m_world.Step();
        Assert.Equal(isSeen, HatchlingBox.is_rectTransformsOverlap(Camera.Interface, card.Rect, null));
    }

    [Fact]
    public void The_catalogue_names_only_skins_that_there_are()
    {
        var island = new SceneObject("Island").Add<IslandData>();
        var rig = FigureLibrary.Get(SkeletonCustomSkin.Rig)!;
        var names = island.m_hatchlingsData.SelectMany(known => known.config.SkinConfig.Concat(known.outfits.SelectMany(outfit => outfit.skins)));
        Assert.DoesNotContain(names, name => rig.FindSkin(name) == null);
    }

    /// <summary>One drawing with all parts in it, and room for what reaches out of the frame.</summary>
    [Fact]
    public void A_portrait_holds_all_parts_and_grows_with_them()
    {
        var figure = new SceneObject("Hatchling").Add<Figure>();
        SkeletonCustomSkin.ApplySkin(figure, ["ch1_h1_pip"], null);
        var small = figure.MakePortrait("pip", new Vector2(-10, 0), new Vector2(10, 20), "shadow");
        var large = figure.MakePortrait("pip", new Vector2(-500, -100), new Vector2(500, 900));
        Assert.InRange(small.Size.Y, 110, 200);
        Assert.Equal(small.Size.X, small.Size.Y, 0.01f);
        Assert.Equal(1000, large.Size.X);
        Assert.Equal(1, large.Source!.Split("<g transform=\"matrix").Length - small.Source!.Split("<g transform=\"matrix").Length);
    }
}
