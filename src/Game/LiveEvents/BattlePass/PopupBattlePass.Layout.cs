using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;

namespace Plumora.Game.LiveEvents;

public sealed partial class PopupBattlePass
{
    private const float Width = 1040;
    private const float HeaderHeight = 380;

    /// <summary>The ribbon stands out above it.</summary>
    private const float HeaderTop = 92;

    private const float BayHeight = 3200;

    /// <summary>A window may be higher than the game area.</summary>
    private const float SkyAbove = 300;

    private RecyclingList m_list = null!;
    private BattlePassProgressUI m_battlePassProgress = null!;
    private Button m_buyPremiumButton = null!;
    private SceneObject m_premiumTickIcon = null!;
    private SceneObject m_loadingObj = null!;
    private SceneObject m_unboxingMask = null!;
    private SceneObject m_tokenDoubler = null!;
    private SceneObject m_tokenDoublerGlow = null!;
    private GenericTimer m_tokenDoublerTimer = null!;
    private Picture m_battlePassTicket = null!;
    private Picture m_tokenIcon = null!;
    private Label m_textPopupTitle = null!;
    private Label m_textOfferTitle = null!;
    private Picture m_topBannerImage = null!;
    private Picture m_backgroundImage = null!;
    private SceneObject m_bayThings = null!;
    private Picture m_rightDecorImage = null!;
    private Picture m_leftDecorImage = null!;
    private Figure m_animDecor = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupBattlePass>(static popup =>
    {
        popup.m_isFullScreen = true;
        popup.ComesFromBelow();
        popup.m_moveInEasing = Ease.OutCubic;
        popup.m_overlayType = PopupManager.OverlayType.None;
        popup.m_hideStatusBar = true;
        var made = popup.Object.Fill();
        popup.AddBay(made);
        var pass = made.AddBox("Pass").Span(0.5f, 0, 0.5f, 1, -Width / 2, 0, -Width / 2, 0);
        popup.AddWay(pass);
        popup.AddHeader(pass);
        popup.AddFoot(pass);
        popup.m_loadingObj = made.AddPicture("Waiting", "ui/spinner").Sized(180, 180).Hidden().Object;
        popup.m_loadingObj.Add(new Spin { DegreesPerSecond = -400, Step = 45 });
        popup.m_unboxingMask = made.AddBox("Mask").Fill().Blocking().Hidden();
    });

    /// <summary>The horizon stays behind the header's island, however high and wide the window is.</summary>
    private void AddBay(SceneObject made)
    {
        var view = SpanWindow.AddTo(made, "Bay");
        m_backgroundImage = view.AddPicture("Background", "battlepass/bg").Blocking().Span(0, 1, 1, 1, 0, SkyAbove - BayHeight, 0, -SkyAbove);
        m_bayThings = view.AddBox("Things").Anchor(0.5f, 1).Sized(0, 0);
    }

    private void AddWay(SceneObject pass)
    {
        m_leftDecorImage = pass.AddPicture("Left", "battlepass/bg_decor").Span(0, 0, 0, 1, 0, 190, -110, HeaderTop + 12);
        m_rightDecorImage = pass.AddPicture("Right", "battlepass/bg_decor").Span(1, 0, 1, 1, -110, 190, 0, HeaderTop + 12);
        m_rightDecorImage.Object.Transform.LocalScale = m_rightDecorImage.Object.Transform.LocalScale with { X = -1 };
        m_list = pass.AddList("Way", padding: new(0, 30, 0, 70)).Fill(96, 206, 96, HeaderTop + HeaderHeight + 54);
        m_list.Source = this;
    }

    private void AddHeader(SceneObject pass)
    {
        m_topBannerImage = pass.AddPicture("Header", "battlepass/header").Anchor(0.5f, 1).Pivot(0.5f, 1).At(0, -HeaderTop).Sized(Width, HeaderHeight);
        var header = m_topBannerImage.Object;
        m_animDecor = header.AddCharacter("battlepass", "basic", "animation").At(-345, -4).Scaled(0.6f);
        MiniEventTimer.AddTo(header, QuestConfig.MiniEventType.BattlePass, 50).Anchor(0.5f, 1).At(0, -104).Sized(320, 64);
        BattlePassBoostOfferButton.MakeTemplate(0).Copy<BattlePassBoostOfferButton>(header).Object.Anchor(1, 0.5f).At(-236, -4).Scaled(0.86f);
        BattlePassBoostOfferButton.MakeTemplate(1).Copy<BattlePassBoostOfferButton>(header).Object.Anchor(1, 0.5f).At(-92, -4).Scaled(0.86f);
        m_textPopupTitle = header.AddTitle("TID_BATTLEPASS_TITLE", 680);
        var info = header.AddButton("Info", "ui/button_round", OnClickInfoButton).Anchor(0, 1).At(70, -60);
        info.Content!.Object.AddPicture("Icon", "icons/info").Sized(76, 76).At(0, 6);
        header.AddCloseButton(OnCloseButtonPressed).At(-62, -56);

        var plate = pass.AddPicture("Next", "ui/card").Anchor(0.5f, 1).At(0, -HeaderTop - HeaderHeight + 4).Sized(880, 142).Object;
        m_tokenIcon = plate.AddPicture("Token", "battlepass/token").Anchor(0, 0.5f).At(72, 2).Sized(104, 104);
        m_battlePassProgress = BattlePassProgressUI.AddTo(plate, 560, 112);
        m_battlePassProgress.Object.At(-16, 0);
        m_tokenDoublerGlow = plate.AddPicture("Double glow", "ui/glow", Color.FromHex("FFE27A")).Anchor(1, 0.5f).At(-78, 10).Sized(230, 210).Hidden().Object;
        m_tokenDoubler = plate.AddPicture("Double", "icons/battle_pass_token_doubler").Anchor(1, 0.5f).At(-78, 16).Sized(104, 104).Hidden().Object;
        var left = m_tokenDoubler.AddLabel("Left", "", 32, Kit.Cream).Anchor(0.5f, 0).At(0, -8).Sized(150, 42).Outlined(Kit.Brown, 6);
        left.Wrap = false;
        m_tokenDoublerTimer = left.Object.Add(new GenericTimer { m_countdownText = left, m_onCountdownEnd = OnTokenDoublerEnd });
    }

    private void AddFoot(SceneObject pass)
    {
        var foot = pass.AddPicture("Foot", "ui/card").Anchor(0.5f, 0).Pivot(0.5f, 0).At(0, 24).Sized(1000, 176).Object;
        m_battlePassTicket = foot.AddPicture("Ticket", "battlepass/ticket").Anchor(0, 0.5f).At(130, 4).Sized(210, 152);
        m_textOfferTitle = foot.AddLabel("Offer", "", 56, Kit.Brown).Fill(248, 30, 420, 30);
        m_textOfferTitle.BestFit = true;
        m_textOfferTitle.Align = TextAlign.Left;
        m_buyPremiumButton = foot.AddTextButton("Buy", "TID_BUY_NOW", OnClickOfferButton, width: 370).Anchor(1, 0.5f).At(-212, 0);
        m_premiumTickIcon = foot.AddPicture("Bought", "ui/check").Anchor(1, 0.5f).At(-212, 0).Sized(128, 128).Hidden().Object;
    }

    /// <summary>The season's own pictures.</summary>
    private void ShowArt()
    {
        if (GameData.Instance is not { } art)
            return;
        m_battlePassTicket.Sprite = Pictures.Get(art.BattlePassTicketSprite);
        m_tokenIcon.Sprite = Pictures.Get(art.BattlePassTokenSprite);
        m_topBannerImage.Sprite = Pictures.Get(art.BattlePassHeaderSprite);
        m_backgroundImage.Sprite = Pictures.Get(art.BattlePassBgSprite);
        m_bayThings.DestroyAllChildren(immediately: true);
        m_bayThings.AddThings(ShoreThing.Read("shores/" + art.BattlePassBgSprite));
        m_leftDecorImage.Sprite = m_rightDecorImage.Sprite = Pictures.Get(art.BattlePassBgDecorSprite);
        m_textPopupTitle.SetText(static () => GameData.BattlePassTitle);
        m_textOfferTitle.SetText(static () => GameData.BattlePassTitle);
        m_animDecor.WearSeason();
    }
}
