using Plumora.Game.Framework;

namespace Plumora.Game.App;

/// <summary>The flow of the game from screen to screen.</summary>
public sealed class GameManager : SceneSingleton<GameManager, SingletonPolicyDontDestroy>
{
    /// <summary>The game was never started on this device before.</summary>
    public bool IsFirstStart { get; set; }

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
