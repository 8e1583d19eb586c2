using Plumora.Engine;

namespace Plumora.Game;

public sealed partial class GameStage
{
    /// <summary>Names of the sounds that were started.</summary>
    public readonly List<string> Heard = [];

    /// <summary>The popups have sound by themselves; elsewhere it would cost every test a little time.</summary>
    public void StartSounds() => SoundSystem.Create(new Ear(Heard));

    private sealed class Ear(List<string> heard) : ISoundOutput
    {
        public void Prepare(AudioClip clip, bool isUrgent)
        {
            if (isUrgent)
                heard.Add(clip.Name);
        }

        public ISoundVoice? Start(AudioClip clip, bool isLoop, float gain, float semitones, float pan, double from) => null;

        public void Dispose() { }
    }
}
