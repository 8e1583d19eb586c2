using Plumora.Engine;
using Plumora.Game.App;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.Player;
using Plumora.Game.Services;

namespace Plumora.Game.Competitions;

/// <summary>Asks who the others on the boards shall see.</summary>
public sealed class PopupLeaderboardProfileChoice : PopupBase
{
    private readonly List<IProfilePanel> m_panels = [];

    private Action? m_onClosed;
    private SceneObject m_place = null!;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupLeaderboardProfileChoice>(static popup =>
    {
        popup.m_customSounds = true;
        popup.ComesFromBelow();
        var made = popup.Object.DressPopup(960, 40, top: 150);
        made.AddText("Description", "TID_LEADERBOARD_PROFILE", 58, Kit.Brown).Sized(820, 90).GrowingDown();
        popup.m_place = made.AddBox("Profile").Sized(820, 300);
        made.AddTextButton("Done", "TID_BUTTON_OK", popup.OnCloseButtonPressed, width: 480).Breathing();
        made.AddTitle("TID_TITLE_LEAGUES", 720);
    });

    public void SetData(Action? closed) => m_onClosed = closed;

    public override void DebugOpen()
    {
        // Whoever has no face yet would ask the server for one.
        if (FirstScreen.IsOnlyLook)
        {
            GameProgress.Instance!.SetNameSeed(1);
            GameProgress.Instance.SetAvatarSeed(1);
        }

        Open();
    }

    public override void OnOverlayTapped()
    {
    }

    protected override void UpdateView()
    {
        base.UpdateView();
        if (m_panels.Count == 0)
            m_panels.AddRange(Features.Of<IHasProfilePanel>().Select(feature => feature.AddTo(m_place)));
    }

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        PopupManager.Instance!.StatusBar.PushState();
        AudioWrapper.Instance.PostEvent("ui_menuopen_sparkle");
    }

    protected override void OnEnterClosing()
    {
        m_panels.ForEach(static panel => panel.UpdateAvatar());
        base.OnEnterClosing();
        PopupManager.Instance!.StatusBar.PopState();
    }

    protected override void OnExitClosing()
    {
        base.OnExitClosing();
        var closed = m_onClosed;
        m_onClosed = null;
        closed?.Invoke();
    }
}
