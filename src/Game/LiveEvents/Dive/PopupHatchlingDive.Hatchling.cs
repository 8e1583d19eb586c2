/*
 * Moves the diver over the map and keeps it attached to the right parent. It rests as a child of a
 * level's node, swims as a child of the scrolled content, and ends below the great chest's resting
 * place once all is cleared. SetupHatchlingAnim chooses the first place, DropIn plays the entry if
 * one is due, and the win and lose routines show how a level ended. Input is blocked while it
 * drops in or swims.
 */
using System.Collections;
using System.Numerics;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.LiveEvents;

/// <summary>The diver's own way.</summary>
public sealed partial class PopupHatchlingDive
{
    private const string AnimDropToIdle = "drop_to_idle";
    private const string AnimDropin = "loop_dropin";
    private const string AnimIdle = "loop_idle";
    private const string AnimLose = "loop_lose";
    private const string AnimWin = "win";
    private const string AnimMove = "loop_move";

    /// <summary>Of the level that was won last.</summary>
    private MapItem? m_lastMapItem;

    /// <summary>Where the diver rests.</summary>
    private MapItem? m_seat;

    /// <summary>
    /// Set by SetupHatchlingAnim and used up by DropIn, which may start much later, after a waiting
    /// chest was opened.
    /// </summary>
    private bool m_showDropIn;

    private void SetupHatchlingAnim(int progress)
    {
        Scroller.JumpToOffset(GetScrollPos(progress));
        m_showDropIn = false;
        // Checked first, because the last branch needs a level that is still to be played.
        if (m_isClearAll)
        {
            m_hatchlingProgress.SetParent(m_lastHatchlingPos, keepWorldPlace: false);
            m_hatchlingProgress.Transform.LocalPosition = Vector3.Zero;
            Play(AnimIdle);
        }
        else if (Dive is { ShowDropInAnim: true } dive)
        {
            // The manager outlives the popup's opening, so the next time the diver is simply
            // seated.
            dive.ShowDropInAnim = false;
            m_showDropIn = true;
            m_hatchlingProgress.Transform.LocalPosition = GetStartDropPos(progress);
            Play(AnimIdle);
        }
        else
        {
            Settle(m_mapItems[progress]);
        }
    }

    private void Settle(MapItem node)
    {
        node.Seat(m_hatchlingProgress);
        m_seat = node;
        Play(AnimIdle);
    }

    private void Play(string animation, bool loop = true) => m_hatchling.SetAnimation(0, animation, loop);

    private void TakeOff()
    {
        // The targets from GetPosMapItem are places within the content, so it must leave its node
        // before it moves.
        m_hatchlingProgress.SetParent(Scroller.Content.Object);
        m_seat?.Release();
        m_seat = null;
    }

    private IEnumerator DropIn()
    {
        if (!m_showDropIn || Dive?.Data is not { } dive)
            yield break;
        // Taken back before the first wait, so a second call can't drop it again.
        m_showDropIn = false;
        BlockInput(true);
        Play(AnimDropin);
        AudioWrapper.Instance.PostEvent("diver_dropin");
        yield return m_hatchlingProgress.MoveLocal(GetPosMapItem(dive.progress), 1.5f).SetEase(Ease.InOutCubic);
        Play(AnimDropToIdle, loop: false);
        // Lets the single landing animation play, which the idle loop in Settle would cut short.
        yield return Wait.Seconds(0.73f);
        Settle(m_mapItems[dive.progress]);
        BlockInput(false);
    }

    private IEnumerator HatchlingWinAnim()
    {
        BlockInput(true);
        yield return Wait.Seconds(0.5f);
        m_lastMapItem?.PopBubble();
        Play(AnimWin, loop: false);
        // Longer than the 0.8 seconds until the passed picture appears, so the won level has
        // changed before the diver leaves it.
        yield return Wait.Seconds(2);
        BlockInput(false);
        yield return m_isClearAll ? MoveToGrandChest() : MoveToNextNode();
    }

    private IEnumerator HatchlingLoseAnim()
    {
        Play(AnimLose);
        yield return Wait.Seconds(4.3f);
        Play(AnimIdle);
    }

    private IEnumerator MoveToNextNode()
    {
        // After the last win progress equals the number of levels, and no node has that index.
        if (Dive?.Data is not { } dive || dive.progress >= m_mapItems.Count)
            yield break;
        ShowOpenedChests(dive.progress);
        var node = m_mapItems[dive.progress];
        BlockInput(true);
        TakeOff();
        // Compares places in the world, so the change of parent doesn't matter to it.
        Turn(node.Object);
        Play(AnimMove);
        AudioWrapper.Instance.PostEvent("diver_swim");
        yield return m_hatchlingProgress.MoveLocal(GetPosMapItem(dive.progress), 2).SetEase(Ease.InOutCubic);
        // The next bubble grows only when the diver has arrived.
        node.SetAsCurrentProgress(true);
        Settle(node);
        BlockInput(false);
        // The map follows a second after the arrival, and input is blocked again until it stands
        // still.
        yield return ScrollToItem(dive.progress, 1, 1);
    }

    private IEnumerator MoveToGrandChest()
    {
        BlockInput(true);
        TakeOff();
        // Counted from its new parent, the way ends at zero.
        m_hatchlingProgress.SetParent(m_lastHatchlingPos);
        Turn(m_lastHatchlingPos);
        Play(AnimMove);
        AudioWrapper.Instance.PostEvent("diver_swim");
        // Not waited for: the map scrolls to its end during the same two seconds as the swim.
        Scroller.ScrollToOffset(Scroller.Range, 2);
        yield return m_hatchlingProgress.MoveLocal(Vector3.Zero, 2).SetEase(Ease.InOutCubic);
        Play(AnimIdle);
        BlockInput(false);
        // Starts only after the swim, so the unboxing doesn't cover it.
        OnClaimGrandChest(static () => Log.Info("== claim grand chest complete"));
    }

    /// <summary>It swims the way it looks.</summary>
    private void Turn(SceneObject towards) => m_hatchling.IsFlipped = towards.Transform.Position.X < m_hatchlingProgress.Transform.Position.X;

    private IEnumerator ScrollToItem(int index, float delay, float seconds)
    {
        BlockInput(true);
        yield return Wait.Seconds(delay);
        yield return Scroller.ScrollToOffset(GetScrollPos(index), seconds).SetEase(Ease.InOutCubic);
        BlockInput(false);
    }
}
