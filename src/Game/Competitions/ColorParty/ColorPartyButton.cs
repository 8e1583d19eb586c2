using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>The party on the island: first it invites, then it shows who is ahead.</summary>
public sealed class ColorPartyButton : EventButton
{
    private MiniEventTimer m_timer = null!;

    public static Engine.Template Template { get; } =
        Make<ColorPartyButton>("Colour party", "colorParty/button", dress: static button => button.m_timer = button.AddCountdown(QuestConfig.MiniEventType.ColorParty));

    public override void OnPressed()
    {
        AudioWrapper.Instance.PostEvent("ui_select");
        GameAnalytics.UIAction("color_party_button", "click", "open_color_party", "from_island_menus");
        var popups = PopupManager.Instance!;
        if (MiniEventManager.Instance?.ColorPartyLogic is not { } logic)
            return;
        if (!logic.CompetitionJoined)
            popups.GetPopup<PopupColorParty>()?.Open();
        else if (logic.CompetitionID.Length == 0)
            PopupJoinCompetition.OpenQueue(popups.GetPopup<PopupColorPartyQueueWait>(), PopupColorParty.Reason);
        else
            Connection.Ask<ColorPartyInfo>(handler => GameClient.Instance!.GetColorPartyStatus(logic.CompetitionID, handler), ShowLeaderboard);

        void ShowLeaderboard(ColorPartyInfo standings)
        {
            logic.Standings = standings;
            popups.GetPopup<PopupColorPartyLeaderboard>()?.Open();
        }
    }

    public void HandleOnJoinedColorParty() => m_timer.Restart();

    protected override void OnFirstRun() => EventManager.ConnectFor(this, Events.ColorPartyJoined, HandleOnJoinedColorParty);
}
