using System.Drawing;
using System.Globalization;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Level;
using Plumora.Game.LiveEvents;

namespace Plumora.Game.App;

/// <summary>Whoever mistypes an option is told what there is; the game would otherwise begin as if nothing had been asked.</summary>
public static partial class FirstScreen
{
    // No window can be larger.
    private const int LongestSide = 16384;

    /// <summary>All options, and what is wrong with the word behind each.</summary>
    private static readonly Dictionary<string, Func<string, string?>> s_options = new()
    {
        ["--auto"] = static _ => null,
        ["--cheats"] = static _ => null,
        ["--data"] = static option => string.IsNullOrWhiteSpace(LaunchOptions.Get(option)) ? option + " needs a folder." : null,
        ["--events"] = static option => FindUnknown(option, MadeUpEvents.Names, LaunchOptions.GetAll(option)),
        ["--later"] = static option => FindUnknown(option, RoomCatalogue.ReadIds(World.Current.Content), LaunchOptions.GetAll(option)),
        ["--level"] = static option => FindNumber(option) is >= 1 and var level && level <= LastLevel ? null
            : $"{option} needs the number of a level, {(LastLevel == int.MaxValue ? "from 1 on" : $"1 to {LastLevel}")}.",
        ["--offline"] = static _ => null,
        ["--popup"] = static option => FindUnknown(option, PopupTemplate.FindAll().Select(static popup => popup.PopupType.Name)),
        ["--scene"] = static option => FindUnknown(option, Features.Of<IHasScenes>().SelectMany(static feature => feature.Scenes).Select(static scene => scene.Name)),
        [UnlockUntil] = static option => FindNumber(option) >= 0 ? null : option + " needs a number of levels.",
        ["--window"] = static option => WindowSize == null ? option + " needs a size like 576x1024." : null,
    };

    /// <summary>None when the window chooses its own.</summary>
    public static Size? WindowSize =>
        LaunchOptions.Get("--window")?.Split('x') is [var first, var second] && ReadSide(first) is { } width && ReadSide(second) is { } height ? new Size(width, height) : null;

    /// <summary>Popups and rooms are also shown to players who have won more levels than there are.</summary>
    private static int LastLevel => LaunchOptions.Has("--popup") || LaunchOptions.Get("--scene") is not (null or LevelScene.Name) ? int.MaxValue
        : new LevelCatalogue(World.Current.Content).LocalLevelsCount;

    /// <summary>Why the game can't begin as asked; none when it can.</summary>
    public static string? FindFault() =>
        LaunchOptions.Names.Select(static name => s_options.TryGetValue(name, out var check) ? check(name) ?? FindMissing(name) : Refuse("The game", name, s_options.Keys))
            .FirstOrDefault(static fault => fault != null);

    private static string? FindMissing(string option) =>
        option is "--events" or "--later" or UnlockUntil && !BuildConfig.IsCheatsEnabled && !IsOnlyLook ? option + " needs --cheats beside it." : null;

    private static string? FindUnknown(string option, IEnumerable<string> names) => FindUnknown(option, names, [LaunchOptions.Get(option) ?? ""]);

    private static string? FindUnknown(string option, IEnumerable<string> names, string[] asked) =>
        asked.DefaultIfEmpty("").Except(names).Select(name => Refuse(option, name, names)).FirstOrDefault();

    private static string Refuse(string who, string name, IEnumerable<string> names) => $"{who} knows no \"{name}\", only these:\n  {string.Join("\n  ", names.Order())}";

    private static int? FindNumber(string option) => int.TryParse(LaunchOptions.Get(option), CultureInfo.InvariantCulture, out int number) ? number : null;

    private static int? ReadSide(string text) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int side) && side is > 0 and <= LongestSide ? side : null;
}
