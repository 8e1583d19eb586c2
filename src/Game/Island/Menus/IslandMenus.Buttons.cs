using System.Collections;
using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Services;

namespace Plumora.Game.Island;

/// <summary>What can be pressed, and when it is there.</summary>
public sealed partial class IslandMenus
{
    private const string CrossPromotion = HatchServices.PlacementPortfolioPromo;

    public FeatureButtons FeatureButtons { get; private set; } = null!;

    /// <summary>The album of hatchlings.</summary>
    public void OnMapClicked()
    {
        if (!Transitioning)
            StartRoutine(OpenCollection());
    }

    public void OnClickShopButton()
    {
        Sounds.ButtonPress();
        Popups.GetPopup<PopupShop>()?.Open("home_bottom_menu", static () =>
        {
            if (PopupPromoteFB.ShouldOpenOnPurchase())
                Popups.GetPopup<PopupPromoteFB>()?.Open();
        }, null);
    }

    public void OnSettingsClicked()
    {
        Sounds.ButtonPress();
        Popups.GetPopup<PopupSettings>()?.Open();
    }

    public void OnCrosspromoButtonPressed()
    {
        Sounds.ButtonPress();
        if (Hatch.Services is { } services && services.IsAdsReadyOrHidden(CrossPromotion))
            services.ShowAds(CrossPromotion);
    }

    /// <summary>A seasonal room has a way back, and leads to the season's quests instead of the saga.</summary>
    public void UpdateSeasonAndHomeButtons()
    {
        bool isSeasonal = Game.CurrentRoomData.IsSeasonal;
        m_homeButton.SetActive(isSeasonal);
        m_playSeasonButton.SetActive(isSeasonal);
        PlayButton.Object.SetActive(!isSeasonal);
    }

    protected override void Tick()
    {
        m_crossPromotionButton.SetActive(Hatch.Services is { } services && services.IsAdsReadyOrHidden(CrossPromotion));
        if (PopupForceUpdate.IsDue && !Popups.IsPopupOpen<PopupForceUpdate>())
            Popups.GetPopup<PopupForceUpdate>()?.Open();
    }

    private IEnumerator OpenCollection()
    {
        var wait = Popups.GetPopup<PopupWait>();
        wait?.Open(showText: true, showSpinner: false);
        yield return null;
        Sounds.ButtonPress();
        GameAnalytics.UIAction("hatchling_collection", "open", "", "from_island_menus");
        var collection = Popups.GetPopup<PopupHatchlingCollection>();
        collection?.Open(null, null);
        while (collection is { IsOpening: true })
            yield return null;
        wait?.Close();
    }

    /// <summary>A button without a screen behind it stays away.</summary>
    private IEnumerator KeepButtonsUpdated()
    {
        UpdateSeasonAndHomeButtons();
        while (true)
        {
            m_shopButton.SetActive(Popups.GetPopup<PopupShop>() != null);
            // On the way to another room, the one that is still seen keeps its own.
            if (!Transitioning)
                UpdateSeasonAndHomeButtons();
            yield return Wait.Seconds(0.5f);
        }
    }

    /// <summary>Escape closes what lies on top, and asks whether to leave when nothing does.</summary>
    private void OnBackButton()
    {
        if (Transitioning || Popups.IsAnyPopupOpen || Popups.IsAnyPopupOpening)
            return;
        if (Hatch.Services is { } services && services.IsAdsVisible(CrossPromotion))
            services.HideAds(CrossPromotion);
        else
            Popups.GetPopup<PopupAcceptDialog>()?.Open(World.RequestEnd, null);
    }
}
