using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Economy;

/// <summary>Base of popups whose rewards fly home. The counters stand over it meanwhile, and wait until all of them have arrived.</summary>
public abstract class PopupRewards : PopupBase
{
    private SceneObject? m_waiting;
    private CounterHold? m_counters;

    public bool ActionInProgress => Rows.ActionInProgress;

    protected RewardRows Rows { get; private set; } = null!;

    private static IslandStatusBar StatusBar => PopupManager.Instance!.StatusBar;

    public abstract void OnButtonClaim();

    public override void OnBackButtonPress() => OnButtonClaim();

    public override void OnOverlayTapped() => OnButtonClaim();

    /// <summary>Turns in the rewards' place until they are known; for popups that ask for them.</summary>
    protected void AddWaiting(SceneObject made, float height)
    {
        m_waiting = made.AddBox("Waiting").Sized(860, height);
        m_waiting.AddPicture("Spinner", "ui/spinner").Sized(190, 190).Object.Add(new Spin { DegreesPerSecond = -400, Step = 45 });
    }

    protected void AddRows(SceneObject made) => Rows = RewardRows.AddTo(made, OnButtonClaim);

    protected virtual void ShowWaiting(bool isWaiting)
    {
        m_waiting?.SetActive(isWaiting);
        Rows.SetShown(!isWaiting);
    }

    protected override void OnEnterOpening()
    {
        StatusBar.PushState();
        m_counters = StatusBar.HoldCounters();
        base.OnEnterOpening();
        PopupManager.Instance!.ShowCounters();
        // Nothing flies to the outfits' sign from here, and some popups have hatchlings up there.
        StatusBar.DisplayCenterpiece(false);
    }

    protected override void OnEnterClosing()
    {
        StatusBar.PopState();
        m_counters?.Dispose();
        base.OnEnterClosing();
    }

    protected override void OnEnterClosed()
    {
        Rows.Clear();
        base.OnEnterClosed();
    }
}
