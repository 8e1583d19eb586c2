using Plumora.Engine;

namespace Plumora.Game.Framework;

/// <summary>
/// Owns every popup and what stands around them: the backdrops, the lock that keeps touches away, the back key, the wipe
/// between screens, the spotlight, and the companions that features bring. Its own rectangle is the screen.
/// </summary>
public partial class PopupManager : SceneSingleton<PopupManager, SingletonPolicyDontDestroy>
{
    private readonly Dictionary<string, PopupTemplate> m_popupMapping = [];
    private readonly Dictionary<Type, PopupBase> m_allPopups = [];
    private readonly List<PopupBase> m_openingPopups = [];
    private readonly List<PopupBase> m_openedPopups = [];
    private readonly List<IPopupCompanion> m_companions = [];

    public bool m_useDynamicPopups = true;
    public bool m_isDeactivatePopupsOnClose = true;

    private SceneObject m_popupRoot = null!;
    private TouchBlocker m_overlayInputBlocker = null!;
    private IStatusBar? m_statusBar;

    public enum OverlayType
    {
        None = 0,
        Gray = 1,
        Invisible = 2,
    }

    /// <summary>Where a popup moves to.</summary>
    public enum Direction
    {
        None = 0,
        Left = 1,
        Right = 2,
        Up = 3,
        Down = 4,
    }

    public List<PopupTemplate?> PopupTemplates { get; init; } = [];

    /// <summary>While false, no popup opens.</summary>
    public bool CanOpenPopups { get; set; }

    public bool IsDeactivatePopupsOnClose
    {
        get => m_isDeactivatePopupsOnClose;
        set => m_isDeactivatePopupsOnClose = value;
    }

    public Action OnPopupOpened { get; set; } = static () => { };
    public Action OnPopupClosed { get; set; } = static () => { };

    public VignetteEffect Transition { get; private set; } = null!;
    public VignetteEffect SpotlightOverlay { get; private set; } = null!;
    public Camera PopupCamera => Camera.Interface;

    /// <summary>Popups stand below it, and whatever has to lie between them.</summary>
    public SceneObject PopupRoot => m_popupRoot;

    public bool IsAnyPopupOpen => m_openedPopups.Count > 0;
    public bool IsAnyPopupOpening => m_openingPopups.Count > 0;

    /// <summary>What has opened last, or is about to.</summary>
    public PopupBase? FrontPopup => m_openingPopups.LastOrDefault() ?? m_openedPopups.LastOrDefault();

    protected override void OnCreate()
    {
        base.OnCreate();
        CanOpenPopups = true;
        MapPopups();
        if (!m_useDynamicPopups)
        {
            foreach (var template in m_popupMapping.Values)
                CreatePopup(template);
        }

        EventManager.Connect<OverlayClickedEvent>(OnOverlayClicked);
        EventManager.ConnectFor(this, Events.GameManagerRebooting, CloseHiddenPopups);
        EventManager.ConnectFor(this, Events.UserChanged, CloseHiddenPopups);
        foreach (var feature in Features.Of<IHasPopupCompanions>())
            m_companions.AddRange(feature.MakeCompanions(this));
        m_statusBar = Companion<IStatusBar>();
        HideStatusBar();
        m_overlayInputBlocker.Object.MakeLast();
        m_overlayInputBlocker.Object.SetActive(false);
    }

    protected override void OnDestroyed()
    {
        EventManager.Disconnect<OverlayClickedEvent>(OnOverlayClicked);
        base.OnDestroyed();
    }

    protected override void Tick()
    {
        var input = World.Input;
        if (input.IsHeld)
            EventManager.SendSimpleEvent(Events.ClickAnywhereOnScreen);

        if (KeepTouchesOff() || !input.IsBackReleased || m_companions.Exists(static companion => companion.HoldsBackKey))
            return;
        if (m_openedPopups.Count == 0)
            EventManager.SendSimpleEvent(Events.BackButtonPressed);
        else if (m_openedPopups[^1] is { IsClosing: false } or { HoldsInput: false })
            m_openedPopups[^1].OnBackButtonPress();
    }

    /// <summary>The one popup of this class, made when it is first asked for; none when it has no template.</summary>
    public T? GetPopup<T>() where T : PopupBase => (T?)GetPopup(typeof(T));

    public PopupBase? GetPopup(Type popupType)
    {
        if (m_allPopups.TryGetValue(popupType, out var popup))
            return popup;
        return m_popupMapping.TryGetValue(popupType.FullName!, out var template) ? CreatePopup(template) : null;
    }

    public bool HasPopup<T>() where T : PopupBase => m_allPopups.ContainsKey(typeof(T));

    public bool IsPopupOpen<T>() where T : PopupBase =>
        m_allPopups.TryGetValue(typeof(T), out var popup) && (popup.IsOpened || popup.IsOpening);

    public bool IsPopupOpenOrOpening<T>() where T : PopupBase => IsPopupOpen<T>();

    /// <summary>Closes from the top down; what still slides in stays.</summary>
    public void CloseAllPopups()
    {
        foreach (var popup in Enumerable.Reverse(m_openedPopups).ToArray())
            popup.Close();
        foreach (var companion in Enumerable.Reverse(m_companions))
            companion.OnAllPopupsClosing();
    }

    /// <summary>What a feature keeps beside the popups, or none.</summary>
    public T? Companion<T>() where T : class, IPopupCompanion
    {
        foreach (var companion in m_companions)
        {
            if (companion is T found)
                return found;
        }

        return null;
    }

    public void ShowStatusBar() => m_statusBar?.Object.SetActive(true);

    public void HideStatusBar() => m_statusBar?.Object.SetActive(false);

    /// <summary>For screens, not for popups: so it stays once the last popup has given it back.</summary>
    public void SetStatusBarOnScreen(bool isShown) => m_statusBar?.IsOnScreen = isShown;

    public void BringStatusBarToFront() => m_statusBar?.Object.MakeLast();

    /// <summary>Notes how the status bar stands, for <see cref="PopStatusBar"/> to put it back.</summary>
    public void PushStatusBar() => m_statusBar?.PushState();

    public void PopStatusBar() => m_statusBar?.PopState();

    private void MapPopups()
    {
        m_popupMapping.Clear();
        foreach (var template in PopupTemplates)
        {
            if (template != null && !m_popupMapping.TryAdd(template.PopupType.FullName!, template))
                Log.Error($"ERROR - Adding same base popup '{template.PopupType.FullName}' more than once!");
        }
    }

    private PopupBase CreatePopup(PopupTemplate template)
    {
        var popup = template.Template.Copy<PopupBase>(m_popupRoot);
        popup.Object.Add<GrowsWithArea>();
        popup.Rect.AnchoredPosition = popup.StartPosition;
        m_allPopups[popup.GetPopupType()] = popup;
        popup.Object.SetActive(false);
        return popup;
    }
}
