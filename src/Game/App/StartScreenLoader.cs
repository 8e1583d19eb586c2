using Plumora.Engine;

namespace Plumora.Game.App;

/// <summary>The scene that the program and every reboot begin with; it leads to the title.</summary>
public sealed class StartScreenLoader : Component
{
    public static void Build()
    {
        GameManagers.Spawn();
        new SceneObject("Loader").Add<StartScreenLoader>();
    }

    public static void BuildStart()
    {
        GameManagers.Spawn();
        StartScreen.Template.Make();
    }

    public static void BuildDownload()
    {
        GameManagers.Spawn();
        ContentDownloadingUI.Template.Make();
    }

    protected override void OnFirstRun() => World.Scenes.Load(GameManager.StartScene);
}
