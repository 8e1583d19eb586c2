using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Debug;

/// <summary>
/// Shows a popup by itself, with made-up content, on a quiet background; without a name, each in turn. None leaves by itself
/// here. One that the player closes opens anew a moment later.
/// </summary>
public sealed class PopupExhibit : Component
{
    public const string SceneName = "Popups";

    private const float SecondsBetween = 1;

    public static void Build()
    {
        GameManagers.Spawn();
        var background = Canvas.Make("Background");
        background.Add(new DrawLayer { Layer = "Background" });
        background.AddPicture("Sky", null, Color.FromHex("8FC7CF")).Object.Add<CoverWindow>();
        background.AddPicture("Light", "ui/glow", Color.FromHex("FFF0C8").WithAlpha(0.7f)).Sized(1700, 2600);
        background.Add<PopupExhibit>();
    }

    protected override void OnFirstRun() => StartRoutine(Show(LaunchOptions.Get("--popup")));

    private IEnumerator Show(string? name)
    {
        var popups = PopupManager.Instance!;
        while (true)
        {
            foreach (var template in popups.PopupTemplates)
            {
                if (name != null && template!.PopupType.Name != name)
                    continue;
                var popup = popups.GetPopup(template!.PopupType)!;
                popup.MayClose = IsPlayerActing;
                popup.DebugOpen();
                while (!popup.IsClosed)
                    yield return null;
                yield return Wait.RealSeconds(SecondsBetween);
            }
        }
    }

    private bool IsPlayerActing() =>
        World.Input.IsPressed || World.Input.IsReleased || World.Input.IsBackReleased || World.Input.IsKeyPressed("Enter");
}
