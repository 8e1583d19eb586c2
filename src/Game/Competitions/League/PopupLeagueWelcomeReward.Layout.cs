using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

public sealed partial class PopupLeagueWelcomeReward
{
    private SceneObject m_containerWaiting = null!;
    private RewardRows m_rewards = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupLeagueWelcomeReward>(static popup =>
    {
        popup.m_roomAbove = 420;
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(1000, 58, top: 150);
        made.AddText("Description", "TID_LEAGUE_WELCOME", 58, Kit.Brown).Sized(860, 90).GrowingDown();
        popup.m_containerWaiting = made.AddBox("Waiting").Sized(860, 320);
        popup.m_containerWaiting.AddPicture("Spinner", "ui/spinner").Sized(190, 190).Object.Add(new Spin { DegreesPerSecond = -400, Step = 45 });
        popup.m_rewards = RewardRows.AddTo(made, popup.OnButtonClaim);
        var gift = made.AddPicture("Gift", "icons/league_welcome_token").Anchor(0.5f, 1).Pivot(0.5f, 0).At(0, 60).Sized(300, 300);
        gift.Object.Add<LayoutElement>().Ignored = true;
        gift.Breathing();
        made.AddTitle("TID_TITLE_LEAGUES", 720);
    });

    private void ShowWaiting(bool isWaiting)
    {
        m_containerWaiting.SetActive(isWaiting);
        m_rewards.SetShown(!isWaiting);
    }
}
