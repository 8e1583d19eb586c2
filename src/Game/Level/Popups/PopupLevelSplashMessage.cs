using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>A short message over the board; it goes by itself.</summary>
public sealed class PopupLevelSplashMessage : PopupBase
{
    public float m_autoCloseDelay = 1;

    private TextLocale m_text = null!;
    private Mode m_mode;

    public enum Mode
    {
        FiveTurnsRemaining = 0,
        NoMoreMatches = 1,
    }

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupLevelSplashMessage>(popup =>
    {
        var made = popup.Object.Sized(960, 260);
        popup.m_overlayType = PopupManager.OverlayType.None;
        popup.m_openDuration = popup.m_closeDuration = 0.35f;
        popup.m_moveInEasing = Ease.OutBack;
        popup.m_moveInOvershoot = 0.5f;
        made.AddPicture("Ribbon", "ui/title_ribbon").Sized(960, 240);
        var message = made.AddText("Message", "TID_NO_MORE_MATCHES", 96).Sized(660, 150).At(0, 18).Outlined(Color.FromHex("2B6A80"), 10);
        message.BestFit = true;
        popup.m_text = message.Get<TextLocale>()!;
    });

    /// <summary>The player goes on playing under it.</summary>
    public override bool HoldsInput => false;

    public void OpenShowFiveTurnsRemaining()
    {
        m_mode = Mode.FiveTurnsRemaining;
        Open();
        AudioWrapper.Instance.PostEvent("ui_5movesleft");
    }

    /// <summary>The pieces will be mixed, since no swap makes a match.</summary>
    public void OpenShowNoMoreMatches()
    {
        m_mode = Mode.NoMoreMatches;
        Open();
    }

    /// <summary>It stays as long as it stays.</summary>
    public override void OnBackButtonPress() => AudioWrapper.Instance.PostEvent("ui_back");

    protected override void UpdateView()
    {
        base.UpdateView();
        m_text.SetOriginalText(m_mode == Mode.FiveTurnsRemaining ? "TID_FIVE_TURNS_REMAINING" : "TID_NO_MORE_MATCHES");
    }

    protected override void OnEnterOpened()
    {
        base.OnEnterOpened();
        Object.Delay(m_autoCloseDelay, Close);
    }
}
