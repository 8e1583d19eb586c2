using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Competitions;

/// <summary>Whoever has won every level is led to the peak, where a few more wait.</summary>
public sealed class PopupPeakLeagueIntro : PopupBase
{
    private SceneObject m_timer = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupPeakLeagueIntro>(static popup =>
    {
        popup.m_customSounds = true;
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(1000, 36, top: 150);
        var view = made.AddPicture("Summit", "leagues/summit").Sized(880, 266).Object;
        view.AddPicture("Trophy", "icons/trophy").At(0, 30).Sized(180, 180).Breathing();
        made.AddText("Description", "TID_PEAK_LEAGUE_INTRO", 54, Kit.Brown).Sized(860, 160).GrowingDown();
        popup.m_timer = TimeChip.AddTo(made, new PeakCountdown());
        made.AddTextButton("Go", "TID_BUTTON_CONTINUE", popup.OnCloseButtonPressed, width: 480).Breathing();
        made.AddTitle("TID_PEAK_LEAGUE_TITLE", 720);
    });

    public override void OnCloseButtonPressed()
    {
        if (!IsOpened)
            return;
        AudioWrapper.Instance.PostEvent("ui_back");
        Close(static () => IslandMenus.Instance?.PeakRoomWithoutTransition(startup: false));
    }

    public override void OnBackButtonPress() => OnCloseButtonPressed();

    public override void OnOverlayTapped() => OnCloseButtonPressed();

    public override void DebugOpen()
    {
        PeakLeagueManager.Instance!.GenerateDebugLeague();
        Open();
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        m_timer.SetActive(PeakLeagueManager.Instance is { IsActive: true });
    }
}
