using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.App;

/// <summary>Stands for the island's rooms until they are built: a place to rest between levels.</summary>
public static class QuietShore
{
    public const string SceneName = "Shore";

    public static void Build()
    {
        GameManagers.Spawn();
        var background = Canvas.Make("Background");
        background.Add(new DrawLayer { Layer = "Background" });
        background.AddShore();
        var menu = Canvas.Make("Menu");
        PlayNextLevelButton.Template.Make(menu).Anchor(0.5f, 0).At(0, 260);
    }
}
