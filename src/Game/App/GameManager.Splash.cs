namespace Plumora.Game.App;

/// <summary>The way back to the start screen.</summary>
public sealed partial class GameManager
{
    private const string SplashScene = "Start";

    /// <summary>Cleared while a flow runs that a new start would cut off.</summary>
    public bool AllowRebooting { get; set; } = true;

    public bool IsSplashScreenActive => World.Scenes.Active.Name == SplashScene;

    /// <summary>Another player begins where they left off; without a start screen that is their last level.</summary>
    public void GoToSplashScreen()
    {
        if (World.Scenes.Names.Contains(SplashScene))
            World.Scenes.Load(SplashScene);
        else
            StartLastLevel();
    }
}
