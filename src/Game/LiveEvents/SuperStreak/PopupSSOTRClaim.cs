using Plumora.Engine;
using Plumora.Game.Economy;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using srv;

namespace Plumora.Game.LiveEvents;

/// <summary>What a milestone has brought. The player owns it already; here it is seen.</summary>
public sealed class PopupSSOTRClaim : PopupBase
{
    private RewardRows m_rows = null!;
    private GachaGiftItem[] m_giftItems = [];
    private Action? m_claimCallback;
    private CounterHold? m_counters;

    public static PopupTemplate Template { get; } = PopupTemplate.Of<PopupSSOTRClaim>(static popup =>
    {
        var made = popup.Object.DressPopup(960, spacing: 60);
        popup.ComesFromBelow();
        var sky = made.AddPicture("Sky", "superStreak/milestone").Object;
        sky.AddCharacter("hatchling", "balloonist", "loop_idle").At(0, -196).Scaled(1.85f);
        popup.m_rows = RewardRows.AddTo(made, popup.OnButtonClaim);
        made.AddTitle("TID_SUPER_STREAK_MILESTONE", 760);
    });

    /// <param name="row">Of the milestone that was reached.</param>
    /// <param name="claimCallback">Once everything has flown home.</param>
    public PopupSSOTRClaim UpdateModel(SuperStreakBenefitInfo row, Action? claimCallback)
    {
        m_giftItems = [.. RewardUtils.ConvertToGachaGiftItem(row.oneTimeRewards)];
        m_claimCallback = claimCallback;
        return this;
    }

    public void OnButtonClaim() => m_rows.Claim(() => Close(m_claimCallback));

    public override void OnBackButtonPress() => OnButtonClaim();

    public override void DebugOpen() => UpdateModel(MadeUpSuperStreak.MakeRow(10, 3), null).Open();

    protected override void UpdateView()
    {
        base.UpdateView();
        m_rows.Show(m_giftItems);
    }

    protected override void OnEnterOpening()
    {
        base.OnEnterOpening();
        var popups = PopupManager.Instance!;
        popups.StatusBar.PushState();
        popups.ShowCounters();
        // The level's result may have left them waiting for this.
        popups.StatusBar.CounterUpdateSuspended = false;
        m_counters = popups.StatusBar.HoldCounters();
        popups.StatusBar.ShowBefore(m_giftItems);
    }

    protected override void OnEnterClosing()
    {
        GiveBarBack();
        base.OnEnterClosing();
    }

    /// <summary>With the game ends the bar, too.</summary>
    protected override void OnDestroyed()
    {
        m_counters?.Dispose();
        m_counters = null;
        base.OnDestroyed();
    }

    private void GiveBarBack()
    {
        if (m_counters == null)
            return;
        m_counters.Dispose();
        m_counters = null;
        PopupManager.Instance?.StatusBar.PopState();
    }
}
