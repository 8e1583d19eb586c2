using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;

namespace Plumora.Game.Island;

/// <summary>A season's guest: a trick and a few words for each tap, and some more when the season's last chapter has ended.</summary>
public sealed class SantaClausPyrra : Component, ITappedInRoom
{
    private const float DURATION_OF_SPEECH = 2.5f;
    private const float DURATION_BETWEEN_SPEECH = 0.5f;

    private bool m_isAnimationPlaying;
    private bool m_inSpeechLoop;
    private int m_sequenceIndex;
    private bool m_listeningToAnimationCompleted;

    public Figure m_figure = null!;
    public Animator? m_animator;
    public List<string> m_randomAnimationsNames = [];

    /// <summary>Played one after the other while it speaks.</summary>
    public List<string> m_speechAnimationSequenceNames = [];

    public string m_idleAnimationName = "";

    /// <summary>Over its head, where the words appear.</summary>
    public SceneObject m_speechSlot = null!;

    private static SpeechBubbleData? Speech => SimManager.Instance?.SpeechData;

    public void OnTapped()
    {
        if (m_isAnimationPlaying)
            return;
        PlayRandomAnimation(forcePlay: false);
        StartRoutine(CoSpeakWhenQuiet());
    }

    public void PlayRandomAnimation(bool forcePlay)
    {
        if (m_isAnimationPlaying && !forcePlay || m_randomAnimationsNames.Count == 0)
            return;
        m_isAnimationPlaying = true;
        m_figure.SetAnimation(0, m_randomAnimationsNames[LookRandom.Next(m_randomAnimationsNames.Count)], loop: false);
    }

    public void OnFinalDecorationClaimed() => PlayMonologue();

    public void PlayMonologue()
    {
        if (!m_isAnimationPlaying)
            StartRoutine(CoPlayMonologue());
    }

    public IEnumerator CoPlayMonologue()
    {
        m_isAnimationPlaying = m_inSpeechLoop = true;
        m_sequenceIndex = 0;
        try
        {
            PlaySequence();
            for (int line = 0; line < 2; line++)
            {
                PlaySpeechAtIndex(line);
                yield return Wait.Seconds(DURATION_OF_SPEECH + DURATION_BETWEEN_SPEECH);
            }
        }
        finally
        {
            m_isAnimationPlaying = m_inSpeechLoop = false;
        }
    }

    public IEnumerator CoPlaySpeech()
    {
        PlayRandomAnimation(forcePlay: true);
        m_isAnimationPlaying = true;
        try
        {
            yield return Wait.Seconds(DURATION_OF_SPEECH);
        }
        finally
        {
            m_isAnimationPlaying = false;
        }
    }

    public void PlaySpeechAtIndex(int index) => SaySpeech(Speech?.GetSantaSpeechItem(index));

    public void PlayRandomSpeech() => SaySpeech(Speech?.GetRandomSantaSpeechItem());

    public void SaySpeech(SimSpeechItem? speech)
    {
        if (speech != null && (speech.icon != null || speech.LocalizedText.Length > 0))
            SayText(speech.LocalizedText, speech.icon, DURATION_OF_SPEECH);
    }

    public void SayText(string text, Sprite? icon, float showTime, Sprite? icon2 = null)
    {
        if (IslandMenus.Instance?.ShowSpeechBubble(text, icon, m_speechSlot, Object, showTime) is { } bubble && icon2 != null)
            bubble.SetIcon2(icon2);
    }

    public void OnSpawnedFirstTime() => m_animator?.SetTrigger("shouldSpawn");

    public void OnAnimationCompleted(TrackEntry entry)
    {
        if (m_inSpeechLoop)
        {
            m_sequenceIndex++;
            PlaySequence();
        }
        else if (entry.Name != m_idleAnimationName)
        {
            m_isAnimationPlaying = false;
            m_figure.SetAnimation(0, m_idleAnimationName, loop: true);
        }
    }

    protected override void OnCreate() => EventManager.ConnectFor(this, Events.ChrismasChapterEnded, OnFinalDecorationClaimed);

    protected override void OnFirstRun() => Listen(true);

    protected override void OnEnabled() => Listen(true);

    protected override void OnDisabled() => Listen(false);

    /// <summary>While a hatchling speaks, the trick has to do.</summary>
    private IEnumerator CoSpeakWhenQuiet()
    {
        if (SimManager.Instance is not { } room || !room.MaySpeak(Object))
            yield break;
        try
        {
            PlayRandomSpeech();
            yield return Wait.Seconds(DURATION_OF_SPEECH);
        }
        finally
        {
            room.UnlockResource(Object, room.ExtSpeechResource);
        }
    }

    private void Listen(bool isListening)
    {
        if (m_listeningToAnimationCompleted == isListening)
            return;
        m_listeningToAnimationCompleted = isListening;
        if (isListening)
            m_figure.Completed += OnAnimationCompleted;
        else
            m_figure.Completed -= OnAnimationCompleted;
    }

    /// <summary>Whoever has more to say than to show stands at ease meanwhile.</summary>
    private void PlaySequence()
    {
        m_inSpeechLoop = m_sequenceIndex < m_speechAnimationSequenceNames.Count;
        if (m_inSpeechLoop)
            m_figure.SetAnimation(0, m_speechAnimationSequenceNames[m_sequenceIndex], loop: false);
        else
            m_figure.SetAnimation(0, m_idleAnimationName, loop: true);
    }
}
