using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>One line that a hatchling can say.</summary>
public sealed class SimSpeechItem
{
    public string textId = "";
    public Sprite? icon;

    /// <summary>Appears at the speaker's head together with the line.</summary>
    public Template? effect;

    /// <summary>What stands for what in the text.</summary>
    public Dictionary<string, string>? replacements;

    [ThreadStatic]
    private static Emotions s_debugEmotion;

    public enum Emotions
    {
        Happy = 0,
        Sad = 1,
        Scared = 2,
        Curious = 3,
        Love = 4,
        Hate = 5,
    }

    /// <summary>Each time the next one, for a look at all.</summary>
    public static Emotions DebugEmotion
    {
        get
        {
            var current = s_debugEmotion;
            s_debugEmotion = current == Emotions.Hate ? Emotions.Happy : current + 1;
            return current;
        }
    }

    public string LocalizedText
    {
        get
        {
            if (textId.Length == 0)
                return "";
            string text = Localizer.Localize(textId);
            foreach (var (from, to) in replacements ?? [])
                text = text.Replace(from, to, StringComparison.Ordinal);
            return text;
        }
    }
}
