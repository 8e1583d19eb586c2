using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Hatchlings;
using Plumora.Game.Level;
using Plumora.Game.Quests;
using Plumora.Game.Services;

namespace Plumora.Game.Island;

public sealed partial class IslandMenus
{
    private UITokenGain m_progressGain = null!;
    private SceneObject m_homeButton = null!;
    private SceneObject m_playSeasonButton = null!;
    private SceneObject m_shopButton = null!;
    private SceneObject m_crossPromotionButton = null!;

    public static Template Template { get; } = new("IslandMenus", static made =>
    {
        made.Add<Canvas>();
        made.Add(new DrawLayer { Layer = "Interface" });
        var menus = made.Add<IslandMenus>();
        menus.m_arrival = made.Add<IslandEntryEvents>();
        menus.BuildControl = made.Add<DragLogic>();
        made.Add<HatchlingFlows>();

        menus.m_peakPlace = made.AddBox("Peak place").Fill().Hidden();
        var hud = menus.m_hud = made.AddBox("Hud").Fill();
        menus.m_peakBanner = hud.AddPicture("Peak banner", "ui/title_ribbon").Anchor(0.5f, 1).At(0, -290).Sized(760, 150).Hidden().Object;
        menus.m_peakBanner.AddPicture("Cup", "icons/trophy").Sized(100, 100).At(0, 14);
        var rank = menus.m_peakBanner.AddLabel("Rank", "", 62, Kit.Cream).At(150, 16).Sized(180, 80).Outlined(Kit.Brown, 7);
        rank.Object.Add(new Competitions.PeakLeagueRankController { m_rankText = rank });
        menus.Navigation = IslandNavigation.AddTo(hud, menus);
        menus.AddMenu(hud);
        menus.FeatureButtons = FeatureButtons.AddTo(made, hud, isHome: true);
        menus.m_gachaButton = menus.FeatureButtons.Find<GachaButton>();
        menus.m_crossPromotionButton =
            AddMenuButton(menus.FeatureButtons.PlaceOf(IslandButton.Place.Offers), "Postcard", Postcard.Stamps[0], menus.OnCrosspromoButtonPressed).Hidden();
        var stamp = menus.m_crossPromotionButton.FindDeep("Icon")!.Sized(96, 113).Get<Picture>();
        menus.m_crossPromotionButton.Add(new PortfolioPromoButton { m_targetGraphic = stamp, m_iconsToChange = [.. Postcard.Stamps.Select(Pictures.Get).OfType<Sprite>()] });

        menus.m_overlay = AddOverlay(made);
    }, isRect: true);

    private void AddMenu(SceneObject hud)
    {
        PlayButton = PlayNextLevelButton.Template.Make(hud).Anchor(0.5f, 0).At(0, 190).Get<PlayNextLevelButton>()!;
        PlayButton.Object.GetBelow<Button>(includeHidden: true)!.Object.Add<EarlyPress>();
        m_playSeasonButton = PlaySeasonButton.Template.Make(hud).Anchor(0.5f, 0).At(0, 190).Hidden();
        PlayButton.m_progressGain = m_progressGain = AddProgressGain(hud);
        var sides = SpanWindow.AddTo(hud, "Menu sides");
        CollectionButton = IslandShopButton.AddTo(sides, OnMapClicked);
        CollectionButton.Anchor(0, 0).At(96, 150);
        m_shopButton = AddMenuButton(sides, "Shop", "icons/gem", OnClickShopButton).Anchor(1, 0).At(-240, 150).Hidden();
        AddMenuButton(sides, "Settings", "icons/gear", OnSettingsClicked).Anchor(1, 0).At(-96, 150);
        m_homeButton = HomeButton.AddTo(sides).Object.Anchor(0, 0).At(96, 420).Hidden();
    }

    /// <summary>The won level goes up from the play button into the area's bar.</summary>
    private UITokenGain AddProgressGain(SceneObject hud)
    {
        var place = hud.AddBox("Progress").Anchor(0.5f, 0).At(0, 400).Sized(0, 0);
        var token = place.AddPicture("Token", "island/here").Sized(130, 140).Hidden().Object;
        token.AddLabel("Number", "+1", 64, Kit.Cream).At(96, 8).Sized(120, 80).Outlined(Kit.Brown, 7).Wrap = false;
        return place.Add(new UITokenGain
        {
            m_sourceTransform = place.Rect,
            m_tweenRoot = token,
            m_appearVector = new Vector3(0, -1.6f, 0),
            m_appearEase = Ease.OutBack,
            m_disappearEase = Ease.InCubic,
            m_animationDuration = 0.4f,
            m_showDuration = 0.3f,
            m_onComplete = () => Navigation.AreaBar.OnTokenRecieved(),
        });
    }

    private static SceneObject AddMenuButton(SceneObject parent, string name, string icon, Action clicked)
    {
        var button = parent.AddButton(name, "ui/button_round", clicked);
        button.Content!.Object.AddPicture("Icon", icon).Sized(80, 80).At(0, 6).PreserveAspect = true;
        return button.Object;
    }

    /// <summary>Closes towards the side to which the player walks on.</summary>
    private static VignetteEffect AddOverlay(SceneObject parent)
    {
        var cover = parent.AddBox("Way").Hidden();
        cover.Add<CoverWindow>();
        cover.Add(new DrawLayer { Layer = "Interface", Order = 1 });
        cover.Add<TouchBlocker>();
        cover.Add(new RoundHole { Color = Kit.Veil });
        return cover.Add(new VignetteEffect { CenterX = 0.9f, TransitionTime = 1 });
    }
}
