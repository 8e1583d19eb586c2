using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;

namespace Plumora.Game.Island;

/// <summary>The status bar by itself, in all its arrangements, with gains that nobody earned.</summary>
public sealed class StatusBarExhibit : Component
{
    public const string SceneName = "StatusBar";

    public static void Build()
    {
        GameManagers.Spawn();
        var background = Canvas.Make("Background");
        background.Add(new DrawLayer { Layer = "Background" });
        background.AddShore();
        background.Add<StatusBarExhibit>();
    }

    protected override void OnFirstRun() => StartRoutine(Show());

    private static IEnumerator Show()
    {
        var popups = PopupManager.Instance!;
        popups.ShowStatusBar();
        var bar = popups.StatusBar;
        while (true)
        {
            foreach (var preset in (Action[])[bar.PresetFull, bar.PresetClassic, bar.PresetDefault, bar.PresetMinimal])
            {
                preset();
                yield return Wait.Seconds(1);
                bar.ForceAddCoinsCount(1250);
                bar.ForceAddGemsCount(40);
                bar.ForceAddCraftCount(15);
                bar.ForceAddOutfitBonusCount(6);
                yield return Wait.Seconds(1.5f);
                bar.ForceAddUnlimitedLivesEnd(30);
                bar.PulseLife();
                yield return Wait.Seconds(1.5f);
                bar.UpdateWithoutAnimation();
            }
        }
    }
}
