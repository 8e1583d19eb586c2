namespace Plumora.Game.Framework;

/// <summary>Has the sound front end built at the start. The game flow rests its object while the game is paused.</summary>
public sealed class AudioManager : SceneSingleton<AudioManager, SingletonPolicyDontDestroy>
{
    protected override void OnCreate()
    {
        base.OnCreate();
        _ = AudioWrapper.Instance;
        Object.Add<AudioAnalytics>();
    }
}
