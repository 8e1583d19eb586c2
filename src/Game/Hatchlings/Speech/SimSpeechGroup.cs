namespace Plumora.Game.Hatchlings;

/// <summary>What hatchlings of one temper have to say.</summary>
public sealed class SimSpeechGroup
{
    public const string UseCaseIdleSpeech = "IdleSpeech";

    public string name = "";
    public SimSpeechItem[] idleSpeech = [];
    public SimSpeechDialogue[] dialogues = [];

    public SimSpeechItem[]? GetSpeechUseCase(string useCase) => useCase == UseCaseIdleSpeech ? idleSpeech : null;
}
