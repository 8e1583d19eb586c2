using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.LiveEvents;
using Plumora.Game.Player;

namespace Plumora.Game.Competitions;

/// <summary>Leads to the race, beside the mission that runs with it.</summary>
public sealed class GrandPrixButton : Component
{
    private GenericTimer m_timer = null!;
    private DateTime m_grandPrixEndTime;

    public static Template Template { get; } = new("Race", static made =>
    {
        made.Sized(112, 124);
        var shown = made.Add<GrandPrixButton>();
        var face = made.AddButton("Button", "ui/button_round", shown.OnClick).Sized(108, 114).Content!.Object;
        face.AddPicture("Icon", "grandPrix/button").At(0, 4).Sized(78, 78).PreserveAspect = true;
        var time = made.AddLabel("Time", "", 25, Kit.Cream).Anchor(0.5f, 0).At(0, 4).Sized(150, 34).Outlined(Kit.Brown, 5);
        time.Wrap = false;
        shown.m_timer = made.Add(new GenericTimer { m_countdownText = time });
    }, isRect: true);

    public void Populate(DateTime endTime)
    {
        m_grandPrixEndTime = endTime;
        m_timer.CountTo(endTime);
    }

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
}
