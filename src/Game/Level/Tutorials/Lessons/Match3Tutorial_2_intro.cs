using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>How a bird hatches, and how it is launched.</summary>
public sealed class Match3Tutorial_2_intro : Match3Tutorial
{
    private bool m_fingerReleasedTooSoon;

    public override void Construct()
    {
        var first = new TutorialState();
        var launch = first.AddState(() =>
        {
            TextOnTop("TID_M3TUT2_2");
            BlockMove = false;
            ShowMoveHint();
        }).AddState(() => TeachLaunch("TID_M3TUT2_3"));
        var again = new TutorialState
        {
            onEnter = () =>
            {
                m_fingerReleasedTooSoon = false;
                TeachLaunch("TID_M3TUT2_4");
            },
        };
        launch.transitions.Add(new TutorialTransition(again, () => m_fingerReleasedTooSoon));
        var done = launch.AddState(AcceptAnyHold);
        again.AddTransition(done);
        done.AddState(static () => { }, () => HideOverlay(immediate: false)).AddState();
        SetCurrentState(first);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        EventManager.ConnectFor(this, Events.GridInputReleasedTooSoon, () => m_fingerReleasedTooSoon = true);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        AcceptAnyHold();
    }

    private static void AcceptAnyHold() => BoardInput?.SetHoldDelay(0);

    private void TeachLaunch(string textId)
    {
        AcceptAnyHold();
        TextOnTop(textId);
        ShowMoveHint();
    }
}
