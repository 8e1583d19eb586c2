namespace Plumora.Engine;

/// <summary>A world with a few sounds of its own and a listener that notes what it hears.</summary>
internal sealed class SoundStage : IDisposable
{
    private readonly string m_folder = Directory.CreateTempSubdirectory("sounds").FullName;

    public SoundStage()
    {
        Write("instruments", """{ "tone": { "held": true, "attack": 0.01, "release": 0.01, "partials": [[1, 0]] }, "bell": { "partials": [[1, 0, 0.2]] } }""");
        Write("mixer", """
            {
              "parameters": { "MasterVolume": 0, "SoundsVolume": 0 }, "snapshots": { "Quiet": { "SoundsVolume": -20 } },
              "presets": { "Whisper": { "SoundsVolume": -10 } }
            }
            """);
        Write("board", """
            {
              "tap": { "room": 0, "limit": 2, "parts": [{ "play": "tone", "notes": "A4", "step": 0.49 }] },
              "land": { "room": 0, "scale": [-5, 0, 7], "parts": [{ "play": "tone", "notes": "A4", "step": 0.49 }] },
              "drop": { "room": 0, "apart": 0.1, "parts": [{ "play": "tone", "notes": "A4", "step": 0.49 }] },
              "lark": { "room": 0, "group": "birds", "limit": 2, "softer": 6, "parts": [{ "play": "tone", "notes": "A4", "step": 0.49 }] },
              "owl": { "like": "lark", "group": "birds", "limit": 2, "softer": 6 },
              "march": { "tempo": 60, "beats": 2, "bars": 4, "loop": true, "entries": [0, 3], "parts": [{ "play": "tone", "notes": "A4 ." }] },
              "waltz": { "like": "march", "tempo": 120, "instead": { "tone": ["bell", 12, -6] } },
              "hum": { "room": 0, "loop": true, "release": 0.1, "parts": [{ "play": "tone", "notes": "A4", "step": 0.5 }] }
            }
            """);
        Write("ui", """{ "press": { "like": "tap" }, "back": { "like": "tap" } }""");
        World = new World { OnFault = (_, fault) => throw fault, Content = new ContentFiles(m_folder) };
        Sounds = SoundSystem.Create(Ear);
        World.Step();
    }

    public World World { get; }
    public SoundSystem Sounds { get; }
    public Listener Ear { get; } = new();

    public void Dispose()
    {
        World.Dispose();
        Directory.Delete(m_folder, recursive: true);
    }

    private void Write(string name, string text)
    {
        Directory.CreateDirectory(Path.Combine(m_folder, "sounds"));
        File.WriteAllText(Path.Combine(m_folder, "sounds", name + ".json"), text);
    }

    internal sealed class Listener : ISoundOutput
    {
        public readonly List<Heard> All = [];
        public readonly List<string> Made = [];

        public IEnumerable<Heard> Sounding => All.Where(heard => !heard.IsStopped);
        public bool IsClosed { get; private set; }
        public bool IsResting { get; private set; }

        /// <summary>How many more times a sound isn't ready yet.</summary>
        public int Missing { get; set; }

        public void Prepare(AudioClip clip, bool isUrgent = false) => Made.Add(clip.Name);

        public ISoundVoice? Start(AudioClip clip, bool isLoop, float gain, float semitones, float pan, double from)
        {
            if (Missing-- > 0)
                return null;
            All.Add(new Heard { Name = clip.Name, Gain = gain, Semitones = semitones, Pan = pan, From = from });
            return All[^1];
        }

        public void Rest(bool isResting) => IsResting = isResting;

        public void Dispose() => IsClosed = true;
    }

    internal sealed class Heard : ISoundVoice
    {
        public string Name = "";
        public float Gain;
        public float Semitones;
        public float Pan;
        public double From;
        public bool IsPaused;
        public bool IsStopped;

        public void Set(float gain, float semitones, float pan) => (Gain, Semitones, Pan) = (gain, semitones, pan);

        public void Pause() => IsPaused = true;

        public void Resume() => IsPaused = false;

        public void Stop() => IsStopped = true;
    }
}
