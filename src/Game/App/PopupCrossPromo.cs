using System.Collections;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Services;

namespace Plumora.Game.App;

/// <summary>A postcard that awaits the player at home. It goes together with its card.</summary>
public sealed class PopupCrossPromo : PopupBase
{
    private const string Placement = HatchServices.PlacementPauseMenuPromo;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupCrossPromo>(static popup =>
    {
        popup.ComesFromBelow();
        popup.Object.Sized(700, 160);
        popup.Object.AddTextButton("Quit", "TID_BUTTON_CONTINUE", popup.OnQuit, width: 560);
    });

    public void OnQuit()
    {
        AudioWrapper.Instance.PostEvent("ui_back");
        Close();
    }

    protected override void OnEnterOpening()
    {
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
        if (Hatch.Services?.ShowAds(Placement) == true)
            StartRoutine(GoWithCard());
        else
            Close();
    }

    protected override void OnEnterClosing()
    {
        base.OnEnterClosing();
        Hatch.Services?.HideAds(Placement);
    }

    private IEnumerator GoWithCard()
    {
        while (Hatch.Services?.IsAdsReady(Placement) == true)
            yield return null;
        while (Hatch.Services?.IsAdsVisible(Placement) == true)
            yield return null;
        if (IsOpened)
            Close();
    }
}
