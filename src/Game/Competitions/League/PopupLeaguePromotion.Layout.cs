using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Competitions;

public sealed partial class PopupLeaguePromotion
{
    private Label m_title = null!, m_description = null!, m_continueButtonText = null!;
    private SceneObject m_leagueItemRoot = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupLeaguePromotion>(static popup =>
    {
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(920, 30, top: 150);
        popup.m_description = made.AddLabel("Description", "", 52, Kit.Brown).Sized(780, 90);
        popup.m_description.BestFit = true;
        popup.m_leagueItemRoot = made.AddPicture("Sky", "leagues/sky").Sized(780, 470).Object;
        var button = made.AddTextButton("Continue", "TID_BTN_GREAT", popup.OnButtonGreat, width: 480).Breathing();
        popup.m_continueButtonText = button.Content!.Object.Find("Text")!.Get<Label>()!;
        popup.m_title = made.AddTitle("TID_LEAGUE_PROMOTION_TITLE", 720);
    });
}
