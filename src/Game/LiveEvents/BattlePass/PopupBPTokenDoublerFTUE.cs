using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.LiveEvents;

/// <summary>A season's free doubler begins as soon as the player has read of it.</summary>
public sealed class PopupBPTokenDoublerFTUE : PopupBase
{
    private bool m_isClaiming;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupBPTokenDoublerFTUE>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(880, spacing: 30);
        var stage = made.AddPicture("Stage", "ui/panel_inner").Sized(740, 400).Object;
        stage.Add<Clip>();
        stage.AddPicture("Rays", "ui/rays", Color.FromHex("FFE3A0")).Sized(860, 860).Object.Add(new Spin { DegreesPerSecond = -12 });
        stage.AddPicture("First", GameData.Instance?.BattlePassTokenSprite).At(-96, 16).Sized(230, 230).Breathing(0.05f, 0.8f);
        stage.AddPicture("Second", GameData.Instance?.BattlePassTokenSprite).At(96, -22).Sized(260, 260).Breathing(0.06f, 0.7f);
        made.AddText("Text", "TID_BP_DOUBLER_INFO", 48, Kit.Brown).Sized(740, 130).BestFit = true;
        made.AddTextButton("OK", "TID_BUTTON_OK", popup.OnClickGotIt, width: 440).Breathing();
        made.AddTitle("TID_BP_DOUBLER", 680);
    });

    public void OnClickGotIt()
    {
        if (!IsOpened || m_isClaiming || GameClient.Instance is not { } client)
            return;
        Sounds.ButtonPress();
        m_isClaiming = true;
        var popups = PopupManager.Instance!;
        popups.GetPopup<PopupWait>()?.ShowOverlayWaitAPI();
        client.BattlePassClaimFreeTokenDoubler((error, _) =>
        {
            m_isClaiming = false;
            if (error != GameRequestError.NoError)
                popups.GetPopup<PopupGenericError>()?.Open("TID_YOU_NEED_INTERNET_TO_DIG", "TID_TITLE_NETWORK_ERROR");
            EventManager.SendSimpleEvent(Events.BattlePassTokenDoublerUpdated);
            popups.GetPopup<PopupWait>()?.Close();
            if (IsAlive)
                Close();
        });
    }

    public override void OnBackButtonPress() => OnClickGotIt();

    public override void OnOverlayTapped() => OnClickGotIt();
}
