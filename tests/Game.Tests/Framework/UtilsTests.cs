using System.Globalization;
using System.Numerics;
using Plumora.Board;
using Plumora.Engine;

namespace Plumora.Game.Framework;

public sealed class UtilsTests : IDisposable
{
    private readonly World m_world = new();

    public void Dispose() => m_world.Dispose();

    [Fact]
    public void Lists_serve_as_stacks_and_shuffle_alike_for_equal_seeds()
    {
        List<int> first = [1, 2, 3, 4, 5], second = [1, 2, 3, 4, 5];
        var random = new GameRandom(7);
        ListUtils.ShuffleList(first, random);
        ListUtils.ShuffleList(second, new GameRandom(7));
        Assert.Equal(first, second);
        Assert.Equal(4, random.NextDebugCounter);
        Assert.Equal([1, 2, 3, 4, 5], first.Order());

        first.Push(6);
        Assert.Equal(6, first.Peek());
        Assert.Equal(6, first.Pop());
        first.Clear();
        Assert.Equal("You are trying to Pop from empty stack!", Assert.Throws<InvalidOperationException>(() => first.Pop()).Message);
        Assert.Equal([1, 2], ((int[])[1, 2, 3]).RemoveAt(2));
        Assert.Equal(-1, EnumExt.FindIndex((int[])[1, 2], n => n > 2));
    }

    [Fact]
    public void Texts_survive_broken_formats()
    {
        var log = new List<string>();
        Log.Sink = (_, line) => log.Add(line);
        Assert.Equal("{1} left", StringUtils.Format("{1} left", 3));
        Log.Sink = null;
        Assert.StartsWith("Error formatting text '{1} left' - ", Assert.Single(log));
        Assert.Equal("a,,b", StringExt.Join(",", ["a", null, "b"]));
        Assert.Equal("", StringExt.Join(null, null));
        Assert.Throws<ArgumentException>(() => StringExt.Join(",", null));
        Assert.Equal("d41d8cd98f00b204e9800998ecf8427e", HashUtils.CalculateMd5Hash(""));
        Assert.Equal(
            "{\n  \"__type\": \"ValidationResult, Plumora\",\n  \"isValid\": false,\n  \"message\": \"Grüße\"\n}",
            JsonUtils.StringifyForDebug(new ValidationResult(false, "Grüße")));
        Assert.Equal("{\"a\":\"1\"}", new Dictionary<string, string> { ["a"] = "1" }.toJson());
    }

    [Theory]
    [InlineData("1234.5", "usd", "$1,234.50")]
    [InlineData("1234.5", "EUR", "1.234,50\u00A0€")]
    [InlineData("1234", "JPY", "¥1,234")]
    [InlineData("123456.78", "INR", "₹1,23,456.78")]
    [InlineData("-2.5", "PLN", "-2,50\u00A0zł")]
    [InlineData("4.99", "XYZ", "4.99")]
    public void A_price_looks_as_it_does_at_home(string amount, string currency, string price) =>
        Assert.Equal(price, CurrencyUtils.FormatCurrency(decimal.Parse(amount, CultureInfo.InvariantCulture), currency));

    [Fact]
    public void A_picture_keeps_its_pixels_at_its_own_size_and_blends_them_at_others()
    {
        uint[] pixels = [0xFF000000, 0xFF000064, 0xFF0000C8, 0xFF0000FF];
        Assert.Equal(pixels, TextureUtils.ResamplePixels(4, 1, 4, 1, pixels));
        Assert.Equal([0xFF000000, 0xFF0000C8], TextureUtils.ResamplePixels(2, 1, 4, 1, pixels));
        Assert.Equal(0xFF000032, TextureUtils.ResamplePixels(8, 1, 4, 1, pixels)[1]);
        Assert.Equal(new Color(1, 0, 0, 1), ColorUtils.FromUInt(0xFF0000FF));
    }

    [Fact]
    public void An_animation_that_is_asked_for_again_plays_again_and_tells_only_the_last_caller()
    {
        var bird = new SceneObject("Bird").Add<Figure>().Load("bird", "pyrra");
        int first = 0, second = 0;
        bird.PlayAnimation("LAND", false, _ => first++);
        m_world.StepSeconds(bird.LengthOf("LAND") + 0.1);
        Assert.Equal(1, first);
        bird.PlayAnimation("LAND", false, _ => second++);
        m_world.StepSeconds(bird.LengthOf("LAND") + 0.1);
        Assert.Equal((1, 1), (first, second));
        bird.PlayAnimation("", false);
        Assert.Null(bird.GetCurrent(0));
    }

    [Fact]
    public void Scene_objects_are_found_near_before_far()
    {
        var root = new SceneObject("A");
        var deep = new SceneObject("Leaf", new SceneObject("B", root));
        var near = new SceneObject("Leaf", root);
        Assert.Same(near, root.FindChildRecursively("Leaf"));
        Assert.Equal("A/B/Leaf", deep.GetFullPath());
        Assert.Same(root, deep.GetRoot());
        root.DestroyAllChildren(immediately: true, child => child != near);
        Assert.Equal([near], root.Children);

        var (zero, one) = (Vector2.Zero, Vector2.One);
        Assert.False(RectExt.OverlapsCircle(zero, one, new Vector2(2, 0.5f), 1));
        Assert.True(RectExt.OverlapsCircle(zero, one, new Vector2(2, 0.5f), 1.01f));
    }
}
