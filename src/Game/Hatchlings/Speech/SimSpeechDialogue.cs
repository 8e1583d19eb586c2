namespace Plumora.Game.Hatchlings;

/// <summary>Lines that two hatchlings say in turns; both hold the same record while they talk.</summary>
public sealed class SimSpeechDialogue
{
    public string nameInEditor = "";
    public SimSpeechItem[] speech = [];

    /// <summary>The next line.</summary>
    public int index;

    /// <summary>Game time of the last line.</summary>
    public float m_lastTime;

    public bool isCanceled;
    public SpeechDialogueSubTree? first;
    public SpeechDialogueSubTree? second;

    public SpeechDialogueSubTree? GetOther(SpeechDialogueSubTree self) => self == first ? second : first;
}
