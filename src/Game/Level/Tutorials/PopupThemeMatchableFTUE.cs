using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.Level;

/// <summary>A season dresses the plain pieces anew. Whoever comes to its quest for the first time is told so.</summary>
public sealed partial class PopupThemeMatchableFTUE : PopupBase
{
    public const string KeyLastQuestID = "LastQuestIDShowFTUE";

    private Action? closeCallback;

    /// <summary>True once for each change of quest; the caller then opens the popup.</summary>
    public static bool ShowThemeMatchableFTUE(string questId)
    {
        if (!GameConfig.ThemeMatchable_IsEnabled || UserPrefs.Instance is not { } prefs || prefs.GetString(KeyLastQuestID) == questId)
            return false;
        prefs.SetString(KeyLastQuestID, questId);
        return true;
    }

    public void OpenPopup(Action? onClosed)
    {
        closeCallback = onClosed;
        Open();
    }

    /// <summary>A tap always leads on from here, so the sign for it always shows.</summary>
    public void SetText(string text, bool showTapToContinue)
    {
        if (!IsOpened)
            return;
        speechBubble.SetText(text, showTapIndicator: true);
        characterLayout.SpeakAnimation();
    }

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        characterLayout.AppearAnimation();
    }

    protected override void OnEnterOpened()
    {
        base.OnEnterOpened();
        SetText(Localizer.Localize("TID_THEMED_MATCHABLES_FTUE"), showTapToContinue: true);
    }

    protected override void OnEnterClosing()
    {
        base.OnEnterClosing();
        characterLayout.DisappearAnimation();
    }

    protected override void OnEnterClosed()
    {
        base.OnEnterClosed();
        var callback = closeCallback;
        closeCallback = null;
        callback?.Invoke();
    }
}
