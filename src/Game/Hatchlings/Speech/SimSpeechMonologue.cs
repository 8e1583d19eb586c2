namespace Plumora.Game.Hatchlings;

/// <summary>Lines that one hatchling says one after the other. Whoever says them makes a copy for itself.</summary>
public sealed class SimSpeechMonologue
{
    public string nameInEditor = "";
    public SimSpeechItem[] speech = [];

    /// <summary>The next line.</summary>
    public int index;

    /// <summary>Game time of the last line.</summary>
    public float m_lastTime;

    public bool isCanceled;

    public bool IsFinished => isCanceled || index >= speech.Length;
}
