using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;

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

    public void Populate(DateTime endTime)
    {
        m_grandPrixEndTime = endTime;
        m_timer.CountTo(endTime);
    }

    public override void OnPressed() => OnClick();

    public void OnClick()
    {
        if (m_grandPrixEndTime <= GameProgress.Instance!.ServerUtcNow || MiniEventManager.Instance?.MicroMissionLogic is not { } logic)
            return;
        Sounds.ButtonPress();
        var popups = PopupManager.Instance!;
        if (!logic.GrandPrixJoined)
            popups.GetPopup<PopupStartGrandPrix>()?.Open();
        else if (logic.GrandPrixID.Length == 0)
            PopupJoinCompetition.OpenQueue(popups.GetPopup<PopupGrandPrixQueueWait>(), PopupStartGrandPrix.Reason);
        else
            PopupGrandPrix.Show(logic);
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
