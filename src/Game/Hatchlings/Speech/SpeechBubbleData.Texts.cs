using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Hatchlings;

/// <summary>
/// The tables come from the texts themselves: TID_SPEECH_WELCOME_1, _2 and so on are the lines of one table, as many as there are.
/// </summary>
public sealed partial class SpeechBubbleData
{
    private const string Prefix = "TID_SPEECH_";

    /// <summary>Names of the groups in the hatchlings' configurations.</summary>
    public static readonly string[] Tempers = ["bold", "dreamy", "grumpy", "curious"];

    private static readonly string[] s_shows = ["SHOW_TUB", "SHOW_DRINK"];

    protected override void OnCreate()
    {
        m_welcomeSpeech = Lines("WELCOME");
        m_welcomeSpeechAlone = Lines("WELCOME_ALONE");
        m_welcomeAfterWinLevel = Lines("WIN");
        m_welcomeAfterFailLevel = Lines("FAIL");
        m_welcomeAfterFailHardLevel = Lines("FAIL_HARD");
        m_seasonChristmasSantaSpeech = Lines("SANTA");
        m_emotionSpeech = Array.ConvertAll(Enum.GetValues<SimSpeechItem.Emotions>(), static emotion => new SimSpeechItem
        {
            textId = Prefix + "EMOTION_" + emotion.ToString().ToUpperInvariant(), icon = Pictures.Get("speech/" + emotion.ToString().ToLowerInvariant()),
        });
        m_roomIntroSpeech = Array.ConvertAll(GameConfig.RoomConfigs ?? [], static room => new SimSpeechMonologue
        {
            nameInEditor = room.roomId ?? "", speech = Lines("INTRO_" + room.roomId?.ToUpperInvariant()),
        });
        foreach (string show in s_shows)
            m_showSpeech[show] = Lines(show);
        Groups = Array.ConvertAll(Tempers, static temper => new SimSpeechGroup
        {
            name = temper, idleSpeech = Lines(temper.ToUpperInvariant()), dialogues = [.. Dialogues(temper.ToUpperInvariant())],
        });
    }

    private static SimSpeechItem[] Lines(string table)
    {
        var lines = new List<SimSpeechItem>();
        for (int i = 1; Localizer.Has($"{Prefix}{table}_{i}"); i++)
            lines.Add(new SimSpeechItem { textId = $"{Prefix}{table}_{i}" });
        return [.. lines];
    }

    private static IEnumerable<SimSpeechDialogue> Dialogues(string temper)
    {
        for (int i = 1; Lines($"{temper}_TALK_{i}") is { Length: > 0 } lines; i++)
            yield return new SimSpeechDialogue { nameInEditor = $"{temper} {i}", speech = lines };
    }
}
