using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Moves named mixer values in game time, each from wherever it stands. A mixer without a name is the default one.</summary>
public sealed class AudioMixerWrapper : Component
{
    private readonly List<AudioMixer> m_audioMixers = [];
    private readonly List<TouchedParameter> m_touchedParameters = [];

    public void Init(AudioScriptHandler handler) => PopulateMixerList();

    /// <summary>All mixers that sounds go to, in the order in which they are found.</summary>
    public void PopulateMixerList()
    {
        m_audioMixers.Clear();
        if (SoundSystem.Instance is not { } manager)
            return;
        foreach (var component in manager.Object.GetAllBelow<AudioComponent>(includeHidden: true))
        {
            if (component.Mixer is { } mixer && !m_audioMixers.Contains(mixer))
                m_audioMixers.Add(mixer);
        }
    }

    public void SetParameter(string name, float target, float seconds) => SetParameter(name, target, "", seconds);

    public void SetParameter(string name, float target, string mixerName, float seconds)
    {
        if (FindMixer(mixerName, out string note) is not { } mixer)
        {
            Log.Warning(note + "Could not set mixer parameter value. (audioMixer == null)");
            return;
        }

        var touched = m_touchedParameters.Find(other => other.Mixer == mixer && other.ParameterName == name);
        if (touched == null)
        {
            if (!mixer.TryGet(name, out float present))
            {
                Log.Warning(note + "Could not set mixer parameter value.");
                return;
            }

            touched = new TouchedParameter(name, mixer) { LastSetValue = present, NewSetValue = present, CurrentValue = present };
            m_touchedParameters.Add(touched);
        }

        touched.SetValue(target, seconds);
    }

    public float GetParameter(string name, string mixerName = "")
    {
        if (FindMixer(mixerName, out string note) is { } mixer && mixer.TryGet(name, out float value))
            return value;
        Log.Warning(note + "Could not get mixer parameter value, will return 0.");
        return 0;
    }

    /// <summary>The value follows the snapshots again.</summary>
    public void ClearParameter(string name, string mixerName = "")
    {
        if (FindMixer(mixerName, out string note) is { } mixer && mixer.Clear(name))
            m_touchedParameters.RemoveAll(touched => touched.Mixer == mixer && touched.ParameterName == name);
        else
            Log.Warning(note + "Could not clear mixer parameter.");
    }

    public void ClearAllParameters()
    {
        foreach (var touched in m_touchedParameters)
            touched.Mixer.Clear(touched.ParameterName);
        m_touchedParameters.Clear();
    }

    public void TransitionToSnapshot(string snapshot, float seconds) => TransitionToSnapshot(snapshot, "", seconds);

    public void TransitionToSnapshot(string snapshot, string mixerName, float seconds)
    {
        if (FindMixer(mixerName, out string note) is { } mixer && mixer.Snapshots.ContainsKey(snapshot))
            mixer.TransitionTo([snapshot], [1], seconds);
        else
            Log.Warning(note + "Could not transition to snapshot.");
    }

    public void TransitionToSnapshots(string[] snapshots, float[] weights, float seconds) =>
        TransitionToSnapshots(snapshots, weights, "", seconds);

    public void TransitionToSnapshots(string[] snapshots, float[] weights, string mixerName, float seconds)
    {
        if (FindMixer(mixerName, out string note) is not { } mixer || snapshots.Length != weights.Length)
        {
            Log.Warning(note + " Could not transition to snapshots.");
            return;
        }

        foreach (string snapshot in snapshots)
        {
            if (mixer.Snapshots.ContainsKey(snapshot))
                continue;
            Log.Warning(StringUtils.Format(
                "Snapshot '{0}' could not be found in mixer '{1}', transition will not be performed.", snapshot, mixer.Name));
            return;
        }

        mixer.TransitionTo(snapshots, weights, seconds);
    }

    protected override void Tick()
    {
        foreach (var touched in m_touchedParameters)
            touched.Step(World.Time.Delta);
    }

    private AudioMixer? FindMixer(string mixerName, out string note)
    {
        note = "";
        if (m_audioMixers.Count == 0)
        {
            note = "No mixer is referenced by any sound. ";
            return null;
        }

        if (string.IsNullOrEmpty(mixerName))
            return m_audioMixers[0];
        var found = m_audioMixers.Find(mixer => mixer.Name == mixerName);
        if (found == null)
            note = "The mixer " + mixerName + " is not referenced by any sound. ";
        return found;
    }

    /// <summary>A mixer value on its way.</summary>
    public sealed class TouchedParameter(string name, AudioMixer mixer)
    {
        public string ParameterName { get; } = name;
        public AudioMixer Mixer { get; } = mixer;
        public float LastSetValue { get; set; }
        public float NewSetValue { get; set; }
        public float CurrentValue { get; set; }
        public float TransitionTime { get; private set; }
        public float LerpValue { get; private set; }

        public void SetValue(float target, float seconds)
        {
            NewSetValue = target;
            TransitionTime = seconds;
            LerpValue = 0;
            LastSetValue = CurrentValue;
        }

        internal void Step(float seconds)
        {
            if (LastSetValue == NewSetValue)
                return;
            LerpValue = TransitionTime > 0 ? Math.Clamp(LerpValue + seconds / TransitionTime, 0, 1) : 1;
            CurrentValue = LastSetValue + LerpValue * (NewSetValue - LastSetValue);
            Mixer.Set(ParameterName, CurrentValue);
            if (LerpValue < 1)
                return;
            LastSetValue = NewSetValue;
            LerpValue = 0;
        }
    }
}
