using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

public partial class Match3Tutorial
{
    private const string GoalsAnchor = "HighlightPointGoals";

    /// <summary>Who looks out of the bubble at the top instead of its usual speaker.</summary>
    public bool m_characterOverride;
    public Sprite? m_characterSprite;
    public bool m_customCharacter;

    private string m_currentLocalizationId = "";
    private bool m_currentRequireTap;
    private bool m_isLower;

    /// <summary>While this lesson speaks.</summary>
    private PopupIslandTutorial? m_currentOverlay;
    private Routine? m_speech;

    public Sprite? CharacterSprite
    {
        get => m_characterSprite;
        set => m_characterSprite = value;
    }

    /// <summary>A bird at the lower edge says it.</summary>
    protected void Say(string textId, bool tap = false, bool isLeft = false, bool isLower = false) =>
        Speak(textId, tap, isLeft ? PopupIslandTutorial.Layout.Left : PopupIslandTutorial.Layout.Right, isLower);

    /// <summary>It stands above the goals, or below them.</summary>
    protected void TextOnTop(string textId, bool tap = false, bool isLower = false) =>
        Speak(textId, tap, PopupIslandTutorial.Layout.Top, isLower);

    protected IEnumerator CoSay(string textId, bool tap, PopupIslandTutorial.Layout layout, bool isLower)
    {
        (m_currentLocalizationId, m_currentRequireTap) = (textId, tap);
        if (m_currentOverlay != null)
        {
            m_currentOverlay.SetText(Localizer.Localize(textId), tap);
            yield break;
        }

        if (PopupManager.Instance?.GetPopup<PopupIslandTutorial>() is not { } popup)
            yield break;
        m_currentOverlay = popup;
        // It may still be on its way out, and it doesn't talk over whatever else has opened.
        while (!popup.IsClosed || PopupManager.Instance is { IsAnyOverlayOpen: true })
            yield return null;

        popup.SetCharacterSide(layout);
        if (m_customCharacter || m_characterOverride && m_characterSprite != null)
            popup.SetCharacterSprite(m_characterSprite);
        else
            popup.ResetCharacterSprite();
        m_isLower = isLower;
        PlaceBubble(popup);
        popup.IsCloseOnTap = false;
        // A step that came while the bubble was still closing has the last word.
        popup.Open(Localizer.Localize(m_currentLocalizationId), null, null, blockClicks: false, m_currentRequireTap, invisibleOverlay: false);
    }

    protected void HideOverlay(bool immediate)
    {
        if (m_currentOverlay is not { } popup)
            return;
        m_currentOverlay = null;
        if (immediate)
        {
            m_speech?.Stop();
            popup.CloseImmediately();
        }
        else if (popup.IsClosed || popup.IsClosing)
        {
            StartRoutine(CloseOnceOpen(popup));
        }
        else
        {
            popup.Close();
        }
    }

    private void Speak(string textId, bool tap, PopupIslandTutorial.Layout layout, bool isLower)
    {
        var speech = StartRoutine(CoSay(textId, tap, layout, isLower));
        if (speech.IsRunning)
            m_speech = speech;
    }

    private static IEnumerator CloseOnceOpen(PopupIslandTutorial popup)
    {
        while (!popup.IsOpened)
            yield return null;
        popup.Close();
    }

    private void PlaceBubble(PopupIslandTutorial popup)
    {
        if (FindActive(GoalsAnchor) is { } goals)
            popup.SetTopBubbleVerticalPosition(goals, m_isLower);
    }
}
