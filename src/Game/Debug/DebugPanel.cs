using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Level;
using Plumora.Game.Player;

namespace Plumora.Game.Debug;

/// <summary>
/// The testers' panel of cheat builds: pages of tools that features bring, every popup to look at, and the switches that level
/// play reads.
/// </summary>
public sealed partial class DebugPanel : Component, IPopupCompanion
{
    private const float TurboSpeed = 100;

    private readonly Dictionary<char, Button> m_hotKeyButtons = [];
    private bool? m_isNewReshuffleEnabled;
    private int? m_maximumMatchesPerReshuffle;
    private int? m_minimumMatchesPerReshuffle;

    /// <summary>The panel of this run, or none where there are no cheats.</summary>
    public static DebugPanel? GetPanel() => PopupManager.Instance?.DebugPanel;

    public bool Visible
    {
        get => Object.ActiveSelf;
        set
        {
            Object.SetActive(value);
            ToggleButtonImage?.Enabled = value;
            UpdateVersionInfo();
        }
    }

    /// <summary>Levels then begin with <see cref="DebugSeed"/>.</summary>
    public bool IsDebugSeed { get; set; }

    public int DebugSeed { get; set; }

    /// <summary>The game plays by itself.</summary>
    public bool IsAutoInput
    {
        get;
        set
        {
            field = value;
            HoldSpeed();
        }
    }

    public bool AlwaysShowHints { get; set; }

    /// <summary>The chosen speed of the game.</summary>
    public float TimeScale
    {
        get;
        set
        {
            field = value;
            ApplySpeed();
        }
    } = 1;

    public bool IsTurboMode
    {
        get;
        set
        {
            field = value;
            ApplySpeed();
        }
    }

    public bool IsNewReshuffleEnabled
    {
        get => m_isNewReshuffleEnabled ?? GameConfig.IsNewReshuffleOn;
        set
        {
            m_isNewReshuffleEnabled = value;
            LevelManager.Instance?.SetIsNewReshuffleEnabled(value);
        }
    }

    public int ReshuffleMaximumMatchAmount
    {
        get => m_maximumMatchesPerReshuffle ?? GameConfig.NewReshuffleMaximumMatchAmount;
        set
        {
            m_maximumMatchesPerReshuffle = value;
            LevelManager.Instance?.SetMaximumMatchPerReshuffle(value);
        }
    }

    public int ReshuffleMinimumMatchAmount
    {
        get => m_minimumMatchesPerReshuffle ?? GameConfig.NewReshuffleMinimumMatchAmount;
        set
        {
            m_minimumMatchesPerReshuffle = value;
            LevelManager.Instance?.SetMinimumMatchPerReshuffle(value);
        }
    }

    /// <summary>The picture of the button that opens the panel. It is seen only with the panel, so that it never lies over the game.</summary>
    public Picture? ToggleButtonImage { get; set; }

    bool IPopupCompanion.NeedsTouches => Visible;

    /// <summary>What lies behind the panel is never meant.</summary>
    bool IPopupCompanion.HoldsBackKey => Visible;

    public void UpdateVersionInfo() => m_versionText.Text = $"{BuildConfig.GetServerEnv()}: {BuildConfig.GetInfo()}";

    protected override void OnCreate() => EventManager.ConnectFor(this, Events.GameManagerSceneLoaded, ApplySpeed);

    protected override void OnFirstRun()
    {
        AddPopupButtons();
        AddLevelsButtons();
        AddArchiveText("LevelZipFileExists", Game.LevelZipFileExists, true);
        AddArchiveText("LevelSeedsZipFileExists", Game.LevelSeedsZipFileExists, true);
        foreach (var page in Features.Of<IHasDebugPages>().SelectMany(feature => feature.DebugPages).OrderBy(page => page.Number))
            page.Build(this, AddPanel(page.Name));
        ActivateTab(m_tabPages.Children[0]);
    }

    protected override void Tick()
    {
        if (PointerRouter.Current.IsTyping)
            return;
        foreach (char typed in World.Input.Typed)
        {
            if (m_hotKeyButtons.TryGetValue(typed, out var button))
                button.Click();
        }
    }

    private void AddPopupButtons()
    {
        int column = 0;
        foreach (var type in PopupManager.Instance!.PopupTemplates.OfType<PopupTemplate>().Select(template => template.PopupType))
        {
            CreateButton(m_popupColumns[column], type.Name.Replace("Popup", ""), () => PopupManager.Instance.GetPopup(type)?.DebugOpen());
            column = 1 - column;
        }
    }

    private void ApplySpeed()
    {
        HoldSpeed();
        float speed = IsTurboMode ? TurboSpeed : TimeScale;
        World.Time.TimeScale = speed;
        // After a pause the game goes back to this one.
        GameManager.Instance?.DefaultTimeScale = speed;
    }

    /// <summary>What hurries rewards along would otherwise bring a chosen speed back to 1.</summary>
    private void HoldSpeed() => PopupManager.Instance?.FastForward.SetOverride(IsAutoInput || IsTurboMode || TimeScale > 1);
}
