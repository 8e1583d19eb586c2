using Plumora.Game.Framework;

namespace Plumora.Game.App;

/// <summary>The flow of the game from screen to screen.</summary>
public sealed partial class GameManager : SceneSingleton<GameManager, SingletonPolicyDontDestroy>
{
    /// <summary>The game was never started on this device before.</summary>
    public bool IsFirstStart { get; set; }

    public GamePlayMode CurrentGamePlayMode { get; set; }
    public int LevelsCount => LocalLevelsCount;
    public int LocalLevelsCount => World.Content.List("levels", ".json").Count;

    protected override void OnApplicationPause(bool paused)
    {
        if (AudioManager.Instance is not { } audio)
            return;
        if (paused)
            AudioWrapper.Instance.PauseMusic();
        audio.Object.SetActive(!paused);
        if (!paused)
            AudioWrapper.Instance.ResumeMusic();
    }
}
