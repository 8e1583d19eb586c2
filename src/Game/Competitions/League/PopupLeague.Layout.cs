using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

public sealed partial class PopupLeague
{
    private Picture m_currentLeagueIcon = null!;
    private Button m_infoButton = null!, m_leagueIconButton = null!;
    private SceneObject m_timer = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupLeague>(static popup =>
    {
        popup.Dress("TID_TITLE_LEAGUES", "icons/campaign_token");
        popup.m_currentLeagueIcon = popup.Head.AddPicture("League", "leagues/sand").Sized(330, 298).At(0, 4);
        popup.m_leagueIconButton = popup.m_currentLeagueIcon.Object.Add(new Button());
        popup.m_leagueIconButton.Clicked += popup.OnButtonInfo;
        popup.m_timer = AddTimer(popup.Head).Object;
        popup.m_infoButton = popup.Head.AddButton("Info", "ui/button_round", popup.OnButtonInfo).Anchor(0, 0.5f).At(96, 0).Scaled(0.8f);
        popup.m_infoButton.Content!.Object.AddPicture("Icon", "icons/info").Sized(86, 86).At(0, 4);
    });

    private static Picture AddTimer(SceneObject head)
    {
        var chip = head.AddPicture("Time", "ui/chip").Anchor(1, 0.5f).At(-134, 0).Sized(256, 88);
        chip.Object.AddPicture("Clock", "icons/clock").Anchor(0, 0.5f).At(40, 2).Sized(70, 70);
        var label = chip.Object.AddLabel("Left", "", 40, Kit.Brown).Fill(80, 8, 14, 6);
        label.BestFit = true;
        label.Wrap = false;
        chip.Object.Add(new LeagueCountdownTimer { m_countdownText = label });
        return chip;
    }
}
