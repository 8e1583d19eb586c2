using System.Collections;
using Plumora.Engine;
using Plumora.Game.Debug;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.App;

/// <summary>What the game begins with: the level reached last, or what the program was asked for.</summary>
public static class FirstScreen
{
    private const string UnlockUntil = "--unlockuntil";

    /// <summary>Somebody only looks at a screen. Nothing is saved then, so several can look at once.</summary>
    public static bool IsOnlyLook => LaunchOptions.Has("--popup") || LaunchOptions.Has("--scene");

    /// <summary>Why the game can't begin as asked; none when it can.</summary>
    public static string? FindFault()
    {
        if (LaunchOptions.Has("--level") && !int.TryParse(LaunchOptions.Get("--level"), out _))
            return "--level needs the number of a level.";
        return LaunchOptions.Has("--popup") ? FindFault("--popup", PopupTemplate.FindAll().Select(popup => popup.PopupType.Name))
            : LaunchOptions.Has("--scene") ? FindFault("--scene", Features.Of<IHasScenes>().SelectMany(feature => feature.Scenes).Select(scene => scene.Name))
            : null;
    }

    public static void Open()
    {
        var game = GameManager.Instance!;
        if (LaunchOptions.Has("--auto") && !IsOnlyLook)
            game.Object.Add<NightPlayer>();
        int? level = LaunchOptions.Get("--level") is { } number ? int.Parse(number) - 1 : null;
        string? scene = LaunchOptions.Has("--popup") ? PopupExhibit.SceneName : LaunchOptions.Get("--scene");
        if (scene == game.m_levelSceneName || scene == null && level != null)
        {
            game.PlayLevel(level ?? 0);
        }
        else if (scene != null)
        {
            if (level != null)
            {
                GameProgress.Instance!.SetLastLevelIndex(level.Value);
                game.PrepareLevel(level.Value, isSafetyNetEnabled: false);
            }

            World.Current.Scenes.Load(scene);
        }
        else
        {
            World.Current.Scenes.Load(GameManager.BootScene);
            if (LaunchOptions.Has(UnlockUntil) && BuildConfig.IsCheatsEnabled)
                game.StartRoutine(UnlockOnceStarted());
        }
    }

    /// <summary>The login that is under way belongs to the player who is to begin anew.</summary>
    private static IEnumerator UnlockOnceStarted()
    {
        while (!GameManager.Instance!.IsSplashScreenActive || Hatch.Services is { IsLoginInProgress: true })
            yield return null;
        DebugPanel.UnlockUntil(LaunchOptions.Get(UnlockUntil) is { } level ? [level] : []);
    }

    private static string? FindFault(string option, IEnumerable<string> names) =>
        names.Contains(LaunchOptions.Get(option)) ? null
            : $"{option} knows no \"{LaunchOptions.Get(option)}\", only these:\n  {string.Join("\n  ", names.Order())}";
}
