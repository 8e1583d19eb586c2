using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>A short message over the board; it goes by itself.</summary>
public sealed class PopupLevelSplashMessage : PopupBase
{
    private const float ShownSeconds = 1;

    private Label m_message = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupLevelSplashMessage>(popup =>
    {
        var made = popup.Object.Sized(960, 260);
        popup.m_overlayType = PopupManager.OverlayType.None;
        popup.m_openDuration = popup.m_closeDuration = 0.35f;
        popup.m_moveInEasing = Ease.OutBack;
        popup.m_moveInOvershoot = 0.5f;
        made.AddPicture("Ribbon", "ui/title_ribbon").Sized(960, 240);
        popup.m_message = made.AddText("Message", "TID_NO_MORE_MATCHES", 62).Sized(580, 160).At(0, 20).Outlined(Color.FromHex("2B6A80"), 7);
        popup.m_message.BestFit = true;
    });

    /// <summary>The pieces will be mixed, since no swap makes a match.</summary>
    public void OpenShowNoMoreMatches()
    {
        m_message.SetTextId("TID_NO_MORE_MATCHES");
        Open();
    }

    public void OpenShowFiveTurnsRemaining()
    {
        m_message.SetTextId("TID_FIVE_TURNS_REMAINING");
        Open();
    }

    protected override void OnEnterOpened()
    {
        base.OnEnterOpened();
        StartRoutine(CloseSoon());
    }

    private IEnumerator CloseSoon()
    {
        yield return Wait.RealSeconds(ShownSeconds);
        if (IsOpened)
            Close();
    }
}
