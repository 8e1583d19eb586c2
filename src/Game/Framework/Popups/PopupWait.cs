using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>Shown while the game waits for an answer. Only the game closes it.</summary>
public sealed partial class PopupWait : PopupBase
{
    private const float SecondsBeforeSeen = 0.3f;

    private Label m_text = null!;
    private SceneObject m_spinner = null!;
    private SceneObject m_panel = null!;
    private SceneObject m_plate = null!;
    private Tween? m_timeout;
    private Tween? m_appearance;

    /// <summary>Whoever made the player wait needs an answer first, as a store does.</summary>
    private bool IsSomethingAsked => Object.Parent!.Children.Skip(Object.SiblingIndex + 1).Any(static later => later.IsActive && later.Get<PopupBase>() != null);

    public void Open(bool showText, bool showSpinner)
    {
        bool isQuiet = IsOpened && m_overlayType == PopupManager.OverlayType.None;
        m_timeout?.Cancel();
        m_overlayType = PopupManager.OverlayType.Invisible;
        Show(showText, showSpinner);
        Open();
        if (isQuiet)
            Dim();
    }

    /// <summary>Closes by itself after these seconds of game time and calls back once it has closed.</summary>
    public void Open(bool showText, bool showSpinner, float timeout, Action? callback)
    {
        Open(showText, showSpinner);
        if (IsClosed)
            return;
        m_onExitClosing = callback;
        if (!IsClosing || OpensAgain)
            m_timeout = Object.Delay(timeout, Close);
    }

    /// <summary>The quiet form for the length of a server request: nothing is dimmed.</summary>
    public void ShowOverlayWaitAPI()
    {
        m_timeout?.Cancel();
        m_overlayType = PopupManager.OverlayType.None;
        Show(showText: false, showSpinner: true);
        Open();
    }

    public void HideText() => ShowText(false);

    public override void OnBackButtonPress() { }

    public override void DebugOpen() => Open(showText: true, showSpinner: true, 3, null);

    /// <summary>Most answers come at once; then nothing has flashed.</summary>
    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        var look = Object.GetOrAdd<OpacityGroup>();
        look.Opacity = 0;
        m_appearance?.Cancel();
        m_appearance = Object.Delay(SecondsBeforeSeen, () =>
        {
            if (IsCloseRequested)
                return;
            look.Opacity = 1;
            Dim();
        }).SetRealTime();
    }

    protected override void OnEnterClosing()
    {
        m_timeout?.Cancel();
        m_appearance?.Cancel();
        base.OnEnterClosing();
    }

    private void Dim()
    {
        if (m_overlayType != PopupManager.OverlayType.Invisible || IsSomethingAsked || PopupManager.Instance is not { } popups)
            return;
        popups.HideOverlay(this);
        m_overlayType = PopupManager.OverlayType.Gray;
        popups.ShowOverlay(this);
        Object.MakeLast();
    }

    private void Show(bool showText, bool showSpinner)
    {
        ShowText(showText);
        m_spinner.SetActive(showSpinner);
    }

    /// <summary>The panel belongs to the text; a spinner alone has a small plate of its own.</summary>
    private void ShowText(bool show)
    {
        m_text.Object.SetActive(show);
        m_panel.SetActive(show);
        m_plate.SetActive(!show);
    }
}
