/*
 * Compares each hatchling with how it was at the last look and writes down movements and
 * animations that don't fit together. Look is to be called once after each step; it keeps a Seen
 * for each agent, collects animation names in Deeds and puts complaints into Faults. Speech and
 * shows are followed only after ListenForRepetitions, which connects to the game's events and
 * makes Look read new speech bubbles too. After a fault, several counters are set below zero, so
 * that one lasting trouble doesn't fill the list.
 */
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Island;

namespace Plumora.Game.Hatchlings;

/// <summary>Watches the hatchlings of a room as a player would, and notes what looks wrong.</summary>
internal sealed class LifeWatch(SimManager sim)
{
    /// <summary>Of this, nobody expects variety.</summary>
    private const string Snoring = "Zzzz-z-z";

    private readonly Dictionary<HatchlingBT, Seen> m_seen = [];
    /// <summary>
    /// Bubbles already dealt with, so that one which stays up for many frames counts as one line.
    /// </summary>
    private readonly HashSet<SpeechBubble> m_bubbles = [];
    private bool m_isListening;
    private string m_lastLine = "";
    private SceneObject? m_lastShow;

    public List<string> Faults { get; } = [];

    public HashSet<string> Deeds { get; } = [];

    /// <summary>What is said, and what is done with decorations, in the room that nobody disturbs.</summary>
    public void ListenForRepetitions()
    {
        m_isListening = true;
        EventManager.Connect<GameEvent>(happened =>
        {
            if (happened.type != GameEventTypes.DecoUsed)
                return;
            Shows++;
            // The last show is shared by the whole room: it is a repetition even if another
            // hatchling performs it.
            if (happened.target == m_lastShow)
                Note("repeated a show", happened.sender!.Get<HatchlingBT>()!, m_lastShow!.Name);
            m_lastShow = happened.target;
        });
    }

    public int Shows { get; private set; }

    public int Lines { get; private set; }

    public void Look()
    {
        if (m_isListening)
            Listen();
        float now = World.Current.Time.Time, delta = World.Current.Time.Delta;
        foreach (var agent in sim.Agents)
        {
            if (!agent.Object.IsActive)
            {
                // Forgets whoever is inactive, so that coming back at another place doesn't look
                // like a jump.
                m_seen.Remove(agent);
                continue;
            }

            string anim = agent.SkelAnim.CurrentName;
            var place = agent.Transform.Position;
            if (!m_seen.TryGetValue(agent, out var seen))
            {
                m_seen[agent] = new Seen { Place = place, Anim = anim, Changed = now };
                continue;
            }

            float way = Vector3.Distance(place, seen.Place);
            bool isMoving = way > 0.02f * delta;
            // The animation of the last look counts too, because the way just covered may still
            // belong to a walk or leap that has now ended.
            bool mayMove = agent.IsExternalAnimation || agent.IsAnimated || anim is "WALK" or "WALK_BACK" or "LEAP" || seen.Anim is "WALK" or "WALK_BACK" or "LEAP";
            // The limit is a speed of 3.5, but never less than 0.16 in one frame. At 60 frames a
            // second 3.5 would allow only 0.058, so there the 0.16 decides.
            if (way > Math.Max(3.5f * delta, 0.16f) && !agent.IsAnimated && seen.Anim != "LEAP")
                Note("jumped aside", agent, $"{way:0.00} {seen.Place} -> {place} {seen.Anim} -> {anim} {LeafOf(agent.Tree!.Root)} on {agent.IsOnDecoration}");
            // In the first frame the walk isn't seen yet.
            seen.SlidFrames = isMoving && !mayMove ? seen.SlidFrames + 1 : 0;
            // The way adds up only from the third sliding frame in a row, and one proper frame
            // sets it back to 0. After a report it starts at -1, so a further 1.03 of sliding is
            // needed for the next.
            seen.Slid = seen.SlidFrames > 2 ? seen.Slid + way : 0;
            if (seen.Slid > 0.03f)
            {
                Note("slid", agent, $"{seen.Slid:0.000} {anim}");
                seen.Slid = -1;
            }

            if (anim is "WALK" or "WALK_BACK" && !agent.IsExternalAnimation)
            {
                // A walk played at 0.4 of its speed or slower is let off, as hardly any movement
                // is to be expected from it.
                seen.OnTheSpot = way < 0.05f * delta && agent.SkelAnim.GetCurrent(0)!.TimeScale > 0.4f ? seen.OnTheSpot + delta : 0;
                if (seen.OnTheSpot > Math.Max(0.35f, 3 * delta))
                {
                    Note("walked on the spot", agent, $"{place} {LeafOf(agent.Tree!.Root)} to {agent.Tree.Blackboard.Get<Vector3>("WalkToTarget")} next {sim.Agents.Where(a => a != agent).Min(a => Vector3.Distance(a.Transform.Position, place)):0.00}");
                    seen.OnTheSpot = -10;
                }
            }

            if (!isMoving && !agent.IsAnimated)
            {
                foreach (var other in sim.Agents)
                {
                    // Comparing the names takes each pair from one side only, and a hatchling
                    // never meets itself. Whoever is in a jump may pass through others.
                    if (other != agent && !other.IsAnimated && string.CompareOrdinal(agent.Name, other.Name) < 0 && Vector3.Distance(other.Transform.Position, place) < 0.55f)
                    {
                        seen.Inside += delta;
                        if (seen.Inside > 0.5f)
                        {
                            Note("stood in another", agent, $"{other.Name} {Vector3.Distance(other.Transform.Position, place):0.00} {anim} {other.SkelAnim.CurrentName} {place} leapt {now - seen.Leapt:0.0} {now - m_seen.GetValueOrDefault(other)?.Leapt:0.0} {seen.Was} {m_seen.GetValueOrDefault(other)?.Was}");
                            seen.Inside = -5;
                        }
                    }
                }
            }

            if (anim == "LEAP")
                seen.Leapt = now;
            // It may change its mind at once, but not twice in a row. With longer frames, an animation may well be over in one.
            if (anim != seen.Anim && anim == seen.Was && seen.Frames < 3 && delta < 0.02f)
            {
                // Was holds the animation before the last one, so this is A, B, A with B seen in
                // at most two looks. One such change is only remembered; a second within two
                // seconds is a fault.
                if (now - seen.Flickered < 2)
                    Note("flickered", agent, $"{anim} {seen.Anim} {anim} {LeafOf(agent.Tree!.Root)}");
                seen.Flickered = now;
            }

            if (agent.SkelAnim.IsFlipped != seen.IsFlipped)
            {
                // Counts turns that follow the one before within 0.15 seconds. Turns at 1.0, 1.1
                // and 1.2 give 0, 1 and 2, so the third is the first to be noted.
                seen.Flips = now - seen.Flipped < 0.15f ? seen.Flips + 1 : 0;
                if (seen.Flips > 1 && delta < 0.02f)
                    Note("turned to and fro", agent, $"{anim} {LeafOf(agent.Tree!.Root)}");
                seen.Flipped = now;
                seen.IsFlipped = !seen.IsFlipped;
            }

            seen.Frames = anim == seen.Anim ? seen.Frames + 1 : 1;
            if (anim != seen.Anim)
                seen.Was = seen.Anim;
            if (anim != seen.Anim || isMoving)
                seen.Changed = now;
            Deeds.Add(anim);
            // Stuck means a minute with neither a change of animation nor any movement.
            if (now - seen.Changed > 60)
            {
                Note("stuck", agent, $"{anim} {place} {LeafOf(agent.Tree!.Root)}");
                seen.Changed = now;
            }

            // These two come last, since all the checks above need the values of the look before.
            seen.Anim = anim;
            seen.Place = place;
        }
    }

    private void Listen()
    {
        foreach (var child in IslandMenus.Instance?.Object.Children ?? [])
        {
            // Add both asks and marks: a bubble with a speaker is examined once, whatever its
            // text. One without a speaker isn't marked and is looked at again next time.
            if (child.Get<SpeechBubble>() is not { Source: { } speaker } bubble || !m_bubbles.Add(bubble)
                || bubble.Object.GetBelow<Label>() is not { Text: { Length: > 0 } and not Snoring } label)
            {
                continue;
            }

            Lines++;
            if (label.Text == m_lastLine)
                Note("repeated a line", speaker.Get<HatchlingBT>()!, label.Text);
            m_lastLine = label.Text;
        }
    }

    /// <summary>
    /// Follows the first running child downwards until there is none, and so names the node that is
    /// at work. A composite without a running child gives its own name.
    /// </summary>
    internal static string LeafOf(GameBT.Behaviour node) =>
        node is GameBT.Composite composite && composite.Children.FirstOrDefault(child => child.IsRunning) is { } running ? LeafOf(running) : node.Name;

    private void Note(string fault, HatchlingBT agent, string more) =>
        Faults.Add($"{World.Current.Time.Time:0.00} {agent.Name} {fault}: {more}");

    private sealed class Seen
    {
        public Vector3 Place;
        public string Anim = "";
        public float Changed;
        public float Leapt;
        public string Was = "";
        public int Frames;
        public bool IsFlipped;
        public float Flipped;
        public int Flips;
        /// <summary>
        /// Starts well before time 0, so that a first flicker early on doesn't count as the second.
        /// </summary>
        public float Flickered = -10;
        public int SlidFrames;
        public float Slid;
        public float OnTheSpot;
        public float Inside;
    }
}
