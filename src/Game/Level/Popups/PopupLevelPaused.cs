using System.Numerics;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.Level;

/// <summary>Stands over a level while its game time stands still: go on, or leave.</summary>
public sealed partial class PopupLevelPaused : PopupBase
{
    /// <summary>A fade would stand still with the game's time.</summary>
    private const float FadeSeconds = 0;

    private const float RoomForPostcard = 600, UsualRoom = 280;

    /// <summary>Above it lies the postcard, which takes the touches there.</summary>
    private static readonly Vector2 s_below = new(0, -372);

    private bool m_hasPostcard;
    private Action? m_onContinue;
    private Action? m_onQuit;

    public override Vector2 OriginalPosition => m_hasPostcard ? s_below : base.OriginalPosition;

    public void Open(Action onContinue, Action onQuit)
    {
        (m_onContinue, m_onQuit) = (onContinue, onQuit);
        Open();
    }

    public void OnContinue()
    {
        Sounds.ButtonPress();
        Close(m_onContinue);
    }

    public void OnQuit()
    {
        AudioWrapper.Instance.PostEvent("ui_back");
        Close(m_onQuit);
    }

    public void OnMusicPressed()
    {
        Sounds.ButtonPress();
        GameProgress.MusicEnabled = !GameProgress.MusicEnabled;
        ShowSwitches();
        GameSpecificAudioMixer.SetMusicOn(GameProgress.MusicEnabled, FadeSeconds);
    }

    public void OnSoundPressed()
    {
        GameProgress.SoundEnabled = !GameProgress.SoundEnabled;
        ShowSwitches();
        GameSpecificAudioMixer.SetSoundOn(GameProgress.SoundEnabled, FadeSeconds);
        if (GameProgress.SoundEnabled)
            Sounds.ButtonPress();
    }

    public override void OnBackButtonPress()
    {
        if (!IsOpened)
            return;
        AudioWrapper.Instance.PostEvent("ui_back");
        OnContinue();
    }

    protected override void UpdateView()
    {
        ShowSwitches();
        base.UpdateView();
    }

    protected override void OnEnterOpening()
    {
        m_hasPostcard = Hatch.Services?.IsAdsReady(HatchServices.PlacementPauseMenuPromo) == true;
        m_roomAbove = m_hasPostcard ? RoomForPostcard : UsualRoom;
        base.OnEnterOpening();
        if (PopupManager.Instance?.Companion<IslandStatusBar>() is not { } bar)
            return;
        if (NeedShowStatusBar)
            bar.GemShopButton.Object.SetActive(false);
        bar.UpdateWithoutAnimation(forceUpdate: true);
    }

    protected override void OnEnterOpened()
    {
        base.OnEnterOpened();
        if (m_hasPostcard)
            Hatch.Services?.ShowAds(HatchServices.PlacementPauseMenuPromo);
    }

    protected override void OnEnterClosing()
    {
        base.OnEnterClosing();
        Hatch.Services?.HideAds(HatchServices.PlacementPauseMenuPromo);
    }

    protected override void OnExitClosing()
    {
        base.OnExitClosing();
        m_onContinue = m_onQuit = null;
    }
}
