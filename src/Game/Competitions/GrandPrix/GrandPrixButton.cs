using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;
using Plumora.Game.Services;
using srv;

namespace Plumora.Game.Competitions;

/// <summary>The race on the island, below the missions that it runs with: first it invites, then it shows who is ahead.</summary>
public sealed class GrandPrixButton : EventButton
{
    private GenericTimer m_timer = null!;
    private DateTime m_grandPrixEndTime;

    public static Template Template { get; } = Make<GrandPrixButton>("Race", "grandPrix/button", dress: static button =>
    {
        var time = button.Face.AddLabel("Time", "", 30, Kit.Cream).At(0, -62).Sized(150, 40).Outlined(Kit.Brown, 6);
        time.Wrap = false;
        button.m_timer = time.Object.Add(new GenericTimer { m_countdownText = time });
    });

    public static bool IsWanted => MiniEventManager.Instance is { IsMicroMissionRunning: true, MicroMissionLogic: { IsSocial: true, GrandPrixAvailable: true } };

    private bool IsOver => m_grandPrixEndTime <= GameProgress.Instance!.ServerUtcNow;

    public void Populate(DateTime endTime)
    {
        m_grandPrixEndTime = endTime;
        m_timer.CountTo(endTime);
    }

    public override void OnPressed() => OnClick();

    public void OnClick()
    {
        Sounds.ButtonPress();
        if (IsOver)
            Connection.Ask<PlayerStatusResponse>(static handler => GameClient.Instance!.PlayerStatus(handler, false, "GrandPrixExpired"), _ => GoOn());
        else
            Show();
    }

    private static void Show()
    {
        if (MiniEventManager.Instance?.MicroMissionLogic is not { } logic)
            return;
        var popups = PopupManager.Instance!;
        if (!logic.GrandPrixJoined)
            popups.GetPopup<PopupStartGrandPrix>()?.Open();
        else if (logic.GrandPrixID.Length == 0)
            PopupJoinCompetition.OpenQueue(popups.GetPopup<PopupGrandPrixQueueWait>(), PopupStartGrandPrix.Reason);
        else
            PopupGrandPrix.Show(logic);
    }

    /// <summary>The server has told how the race ended, and what follows it.</summary>
    private void GoOn()
    {
        var popups = PopupManager.Instance!;
        if (Inventory.Instance!.HasUnclaimedBundlesOfType(BundleSource.GrandPrix))
            popups.StartRoutine(popups.PopupScheduler.RunRoutine(nameof(PopupScheduler.GrandPrixEnd)));
        else if (EventOffer.CheckRunning(IsWanted && !IsOver))
            Show();
    }

    protected override void OnFirstRun()
    {
        Follow();
        EventManager.ConnectFor(this, Events.InventoryUpdate, Follow);
    }

    /// <summary>The next race has a time of its own.</summary>
    private void Follow()
    {
        if (IsWanted && MiniEventManager.Instance!.MicroMissionLogic!.GetGrandPrixEndTime() is var end && end != m_grandPrixEndTime)
            Populate(end);
    }
}
