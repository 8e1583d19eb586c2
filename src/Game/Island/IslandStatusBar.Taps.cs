using System.Collections;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Level;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.Island;

public sealed partial class IslandStatusBar
{
    /// <summary>It stands above the way to another room. Whatever opened there would hide who moves in at its end.</summary>
    private static bool IsOnTheWay => IslandMenus.Instance is { Transitioning: true };

    public void OnLivesButtonClicked()
    {
        if (IsOnTheWay)
            return;
        Sounds.ButtonPress();
        var popups = PopupManager.Instance!;
        bool canPlay = !HasPlayer || Inventory.Instance!.GetLivesCount() != 0 || GameProgress.Instance!.HasUnlimitedLives();
        if (canPlay || popups.GetPopup<PopupGetMoreLives>() is not { } lives)
            return;
        lives.Open();
        if (!popups.IsPopupOpen<PopupLevelPaused>())
            return;
        Hatch.Services?.HideAds("NewsFeed.pause");
        if (World.Time.TimeScale == 0)
            popups.StartRoutine(LetTimeRunFor(lives));
    }

    public void OnBuyGemsClicked()
    {
        if (!m_buyGemsButton.Object.IsActive || IsOnTheWay)
            return;
        Sounds.ButtonPress();
        PopupManager.Instance!.GetPopup<PopupShop>()?.Open("statusbar", OnGemsBought, null);
    }

    public void OnCenterpieceTapped()
    {
        if (!IsOnTheWay && !CounterUpdateSuspended && !PopupManager.Instance!.IsPopupOpenOrOpening<PopupLevelPaused>())
            PopupManager.Instance.GetPopup<PopupOutfitBonusInfo>()?.Open(true);
    }

    private static void OnGemsBought()
    {
        if (PopupPromoteFB.ShouldOpenOnPurchase())
            PopupManager.Instance!.GetPopup<PopupPromoteFB>()?.Open();
    }

    /// <summary>Buying lives and showing them takes game time, which stands still behind a paused level.</summary>
    private IEnumerator LetTimeRunFor(PopupGetMoreLives lives)
    {
        World.Time.TimeScale = 1;
        while (!lives.IsClosed)
            yield return null;
        if (PopupManager.Instance!.IsPopupOpen<PopupLevelPaused>())
            World.Time.TimeScale = 0;
    }
}
