using GameBT;
using Plumora.Engine;

namespace Plumora.Game.Hatchlings;

/// <summary>Waits until the animation that plays has come to the end of its pass.</summary>
public sealed class CompleteAnimationAction() : BTAction("CompleteAnimation")
{
    private Figure m_skelAnim = null!;
    private TrackEntry? m_trackEntry;
    private int m_pass;
    private string m_idle = "";

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_skelAnim = Tree.Blackboard.Get<Figure>("SkelAnim");
        m_trackEntry = m_skelAnim.GetCurrent(0);
        m_pass = PassOf(m_trackEntry);
        m_idle = Tree.m_agent.Get<HatchlingBT>()!.AnimIdle;
    }

    protected override Status Update()
    {
        bool isPlaying = m_trackEntry is { IsEnded: false, Length: > 0 } && m_skelAnim.GetCurrent(0) == m_trackEntry
            && PassOf(m_trackEntry) == m_pass;
        // Whoever just stands about after a walk needn't finish that.
        return isPlaying && !(m_trackEntry!.Loop && m_trackEntry.Name == m_idle) ? Status.Running : Status.Success;
    }

    private static int PassOf(TrackEntry? entry) => entry is { Length: > 0 } ? (int)(entry.Time / entry.Length) : 0;
}
