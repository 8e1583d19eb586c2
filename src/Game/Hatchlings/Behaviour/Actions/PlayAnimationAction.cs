/*
 * Starts an animation on track 0 of the figure and reports success once enough passes are done.
 * OnInitialize picks the name, posts its sounds and subscribes to the track entry; OnCompleted
 * counts the passes and sets the flag that Update polls. OnTerminate unsubscribes again, so a
 * later run of the same action starts with a clean count.
 */
using System.Numerics;
using GameBT;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Hatchlings;

/// <summary>Plays an animation of the agent's figure some number of times.</summary>
public sealed class PlayAnimationAction : BTAction
{
    /// <summary>Plays until something else takes over.</summary>
    public const int Endless = int.MaxValue;

    private readonly string m_anim = "";
    /// <summary>
    /// When not empty, this list wins over m_anim, and a name is drawn from it at every start.
    /// </summary>
    private readonly IReadOnlyList<string> m_anims = [];
    private readonly int m_loop;
    private readonly string m_flipXTarget = "";
    private readonly bool m_isAnimFromBlackboard;
    private readonly bool m_stopOnTerminate;
    private readonly Action<TrackEntry> m_onCompleted;
    private TrackEntry? m_trackEntry;
    private bool m_isComplete;

    /// <param name="anim">The animation, or the key under which its name stands.</param>
    /// <param name="flipXTarget">Key of the point that the agent turns to.</param>
    /// <param name="stopOnTerminate">When the action ends early, the animation still plays its pass to the end.</param>
    public PlayAnimationAction(
        string name, string anim, int loop = 1, string flipXTarget = "", bool isAnimFromBlackboard = false, bool stopOnTerminate = true)
        : base(name)
    {
        m_anim = anim;
        m_loop = loop;
        m_flipXTarget = flipXTarget;
        m_isAnimFromBlackboard = isAnimFromBlackboard;
        m_stopOnTerminate = stopOnTerminate;
        // Kept as one delegate, so that the same instance is added and removed at every run.
        m_onCompleted = OnCompleted;
    }

    /// <summary>Each time another one of these.</summary>
    public PlayAnimationAction(string name, IReadOnlyList<string> anims, int loop = 1) : this(name, "", loop) => m_anims = anims;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        // Cleared first, so that after a start without a name OnTerminate doesn't touch the entry
        // of an earlier run.
        m_trackEntry = null;
        string anim = m_isAnimFromBlackboard ? Tree.Blackboard.Get<string?>(m_anim) ?? "" : m_anim;
        if (m_anims.Count > 0)
            anim = m_anims[LookRandom.Next(m_anims.Count)];
        // An empty name counts as complete: Update then succeeds at once, and a sequence goes on
        // instead of hanging.
        m_isComplete = anim.Length == 0;
        if (m_isComplete)
        {
            Log.Warning("Invalid (empty or null) animation name! Action name: " + Name);
            return;
        }

        PostSounds(anim);
        var figure = Tree.Blackboard.Get<Figure>("SkelAnim");
        m_trackEntry = figure.SetAnimation(0, anim, m_loop > 1);
        m_trackEntry.Completed += m_onCompleted;
        // Without a target key the figure is turned back to its unflipped side.
        figure.IsFlipped = m_flipXTarget.Length > 0
            && Tree.Blackboard.Get<Vector3>(m_flipXTarget).X < Tree.m_agent.Transform.Position.X;
    }

    /// <summary>
    /// An entry without length succeeds here, whether or not it ever raises Completed.
    /// </summary>
    protected override Status Update() => m_isComplete || m_trackEntry is { Length: <= 0 } ? Status.Success : Status.Running;

    protected internal override void OnTerminate(Status status)
    {
        base.OnTerminate(status);
        if (m_trackEntry == null)
            return;
        m_trackEntry.Completed -= m_onCompleted;
        // Loop is only switched off, so the running pass isn't cut short.
        if (m_stopOnTerminate)
            m_trackEntry.Loop = false;
    }

    private static void PostSounds(string anim)
    {
        // Posted once per start, not per pass; names not listed here stay silent.
        switch (anim)
        {
            case "BOO_LOOP":
                AudioWrapper.Instance.PostEvent("hatchling_boo");
                AudioWrapper.Instance.PostEvent("hatchling_cheer", 1.4f);
                break;
            case "EVIL_LAUGHTER":
                AudioWrapper.Instance.PostEvent("hatchling_evillaughter");
                break;
            case "CHEER":
                AudioWrapper.Instance.PostEvent("hatchling_cheer");
                break;
            case "IDLE_ACTIVITY1":
                AudioWrapper.Instance.PostEvent("hatchling_idleactivity");
                break;
        }
    }

    /// <summary>
    /// Relies on Time running on over the passes. With m_loop 2 and a length of 1.5, the first pass
    /// gives 1.5 / 1.5 = 1 and goes on, the second 3 / 1.5 = 2 and completes. Below 1, the first
    /// pass is enough.
    /// </summary>
    private void OnCompleted(TrackEntry entry) => m_isComplete = m_loop < 1 || (int)(entry.Time / entry.Length) >= m_loop;
}
