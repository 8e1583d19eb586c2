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
        popup.m_timer = TimeChip.AddTo(popup.Head, new LeagueCountdownTimer()).Anchor(1, 0.5f).At(-134, 0);
        popup.m_infoButton = popup.Head.AddButton("Info", "ui/button_round", popup.OnButtonInfo).Anchor(0, 0.5f).At(96, 0).Scaled(0.8f);
        popup.m_infoButton.Content!.Object.AddPicture("Icon", "icons/info").Sized(86, 86).At(0, 4);
    });
}
