using System.Numerics;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Island;

namespace Plumora.Game.Debug;

/// <summary>Every popup and the scenes around them, as whoever looks at one alone sees it, in all languages and in windows of every shape.</summary>
public sealed class PopupFitTests
{
    private const float SmallestPart = 0.62f;

    /// <summary>An island, a level, and where quests are played.</summary>
    internal static string[] Scenes { get; } = ["ch1", "Level", "QuestTrail", "QuestOneLife", "QuestDig"];

    public static TheoryData<string, int, int> Windows { get; } = new()
    {
        { "en", 540, 1200 },
        { "de", 1600, 900 },
        { "fr", 576, 1024 },
        { "it", 1600, 900 },
        { "es", 576, 1024 },
        { "pt-BR", 540, 1200 },
        { "zh-CN", 576, 1024 },
        { "zh-TW", 540, 1200 },
        { "ja", 1600, 900 },
        { "ko", 576, 1024 },
        { "ru", 540, 1200 },
        { "tr", 576, 1024 },
        { "pl", 1600, 900 },
        { "id", 540, 1200 },
        { "nl", 576, 1024 },
    };

    [Theory]
    [MemberData(nameof(Windows))]
    public void Texts_stay_readable_and_buttons_within_the_game_area(string language, int width, int height)
    {
        using var stage = new GameStage();
        var device = stage.World.Slot<DeviceLocale>();
        (device.Language, device.Country) = (language[..2], language[^2..].ToUpperInvariant());
        stage.World.Screen.Resize(width, height);
        stage.Start("--level", "40");

        var faults = new List<string>();
        foreach (var type in PopupTemplate.FindAll().Select(template => template.PopupType))
        {
            LaunchOptions.Set(["--popup", type.Name, "--level", "40"]);
            FirstScreen.Open();
            stage.World.StepSeconds(2);
            var popup = stage.Popups.GetPopup(type)!;
            faults.AddRange(FindFaults(popup.Object).Select(fault => $"{type.Name}: {fault}"));
            popup.MayClose = () => true;
            popup.Close(null);
            stage.World.StepUntil(() => popup.IsClosed, 60);
        }

        foreach (string scene in Scenes)
        {
            LaunchOptions.Set(["--scene", scene, "--level", "3"]);
            FirstScreen.Open();
            stage.World.StepSeconds(3);
            Assert.Equal(scene, stage.World.Scenes.Active.Name);
            faults.AddRange(stage.World.Scenes.Roots.Where(root => root.Scene == stage.World.Scenes.Active).SelectMany(FindUnreadable).Select(fault => $"{scene}: {fault}"));
        }

        Assert.Equal([], faults);
    }

    [Theory]
    [InlineData(typeof(PopupWorldView), 1600, 900, 480, 1000)]
    [InlineData(typeof(PopupHatchlingCollection), 480, 1000, 1600, 900)]
    public void A_window_that_changes_its_shape_leaves_all_where_it_would_open_there(Type popup, int width, int height, int newWidth, int newHeight)
    {
        var opened = FindPlaces(popup, newWidth, newHeight, newWidth, newHeight);
        var changed = FindPlaces(popup, width, height, newWidth, newHeight);
        Assert.Equal(opened.Length, changed.Length);
        Assert.All(opened.Zip(changed), static pair => Assert.InRange(Vector3.Distance(pair.First, pair.Second), 0, 0.05f));
    }

    private static Vector3[] FindPlaces(Type popup, int width, int height, int newWidth, int newHeight)
    {
        using var stage = new GameStage();
        stage.World.Screen.Resize(width, height);
        stage.Start();
        LaunchOptions.Set(["--popup", popup.Name, "--level", "40"]);
        FirstScreen.Open();
        stage.World.StepSeconds(2);
        stage.World.Screen.Resize(newWidth, newHeight);
        stage.World.StepSeconds(0.5);
        return [.. stage.Popups.GetPopup(popup)!.Object.GetAllBelow<Picture>().Select(static picture => picture.Transform.Position)];
    }

    private static IEnumerable<string> FindFaults(SceneObject popup) =>
        FindUnreadable(popup).Concat(popup.GetAllBelow<Button>().Where(button => !IsWithinArea(button)).Select(button => $"beyond the edge: {button.Name}"));

    private static IEnumerable<string> FindUnreadable(SceneObject shown) =>
        shown.GetAllBelow<Label>().Where(IsHardToRead).Select(static label => $"too small or cut: {label.Text}");

    private static bool IsHardToRead(Label label)
    {
        if (label.Text.Length == 0 || !label.BestFit)
            return false;
        _ = label.LineCount;
        float part = label.ShownFontSize / label.FontSize;
        var size = label.Measure(label.Wrap ? label.Rect.Width / part : float.PositiveInfinity) * part;
        return part < SmallestPart || size.X > label.Rect.Width + 2;
    }

    /// <summary>What scrolls may stand beyond the edge.</summary>
    private static bool IsWithinArea(Button button)
    {
        if (button.Object.GetAbove<ScrollView>() != null || button.Object.GetAbove<RecyclingList>() != null)
            return true;
        Span<Vector3> corners = stackalloc Vector3[4];
        button.Rect.GetWorldCorners(corners);
        var screen = button.World.Screen;
        var edge = screen.Units * screen.WorldPerUnit / 2 + new Vector2(0.02f);
        return corners[0].X >= -edge.X && corners[0].Y >= -edge.Y && corners[2].X <= edge.X && corners[2].Y <= edge.Y;
    }
}
