/*
 * Runs a character's waiting behaviour as one routine, started and stopped through the view's
 * slots. The routine waits out an appearance or a hit, then settles on a scared loop, on the plain
 * idle, or on an endless round of idle loop, random pause and activity. GetIdleActivityAnimation
 * picks the activity and may swap it for teasing an enemy beside the character. It then leaves the
 * direction in m_interactionDir, which OnAnimationEvent reads when the figure reaches the event in
 * that animation.
 */
using System.Collections;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>While the board waits, a character breathes, does something now and then, and teases its neighbours.</summary>
public class IdleActivitiesController : PieceController
{
    private const int Right = 1;
    private const int Left = 4;
    private const int RangeOfFishing = 2;
    private const int ReadyToThrow = 2;

    public string m_animLoopIdle = "";
    public string m_animLoopScared = "";
    public string m_animLoopScaredWater = "";
    public string m_audioEventOnInteraction = "";
    public string m_audioEventOnScared = "";
    public string[] m_animIdleActivity = [];

    /// <summary>One for each activity.</summary>
    public string[] m_idleActivityAudioEvents = [];

    /// <summary>Towards a neighbour on the left, and on the right.</summary>
    public string[] m_animInteractions = [];
    public float m_minActivityDelay = 2;
    public float m_maxActivityDelay = 5;
    public bool m_isCanStartInteraction;

    private Routine? m_handleIdleActivities;
    /// <summary>
    /// The next activity to play rather than the one just played: it is advanced as soon as one is
    /// picked.
    /// </summary>
    private int m_lastIdleActivity;
    private int m_interactionDir;

    public void StartActivities()
    {
        // Stopping first keeps a second start from subscribing the event handler twice or running
        // two routines side by side.
        StopActivities();
        if (Animation is not { } figure || !IsRunning)
            return;
        figure.EventRaised += OnAnimationEvent;
        m_handleIdleActivities = StartRoutine(HandleIdleActivities());
    }

    public void StopActivities()
    {
        if (Animation is not { } figure)
            return;
        figure.EventRaised -= OnAnimationEvent;
        m_handleIdleActivities?.Stop();
        m_handleIdleActivities = null;
    }

    /// <summary>
    /// An override must still answer true for an empty m_animIdleActivity, since
    /// GetIdleActivityAnimation indexes it and divides by its length.
    /// </summary>
    public virtual bool IsForcedToIdle() =>
        m_view!.IsInWaterOrWaterVortex || m_animIdleActivity.Length == 0 || m_view.TileObject is EnemyTileObject { IsStunned: true };

    public virtual IEnumerator HandleIdleActivities()
    {
        var view = m_view!;
        var figure = Animation!;
        if (figure.GetCurrent(0) is { Name: "APPEAR" or "HIT" } busy)
            yield return Wait.Until(() => busy.IsEnded);
        m_lastIdleActivity = 0;
        if (view.TileObject!.IsHero && IsEndageredByFishingLizard())
        {
            PostSound(m_audioEventOnScared);
            figure.SetAnimation(0, view.IsInWaterOrWaterVortex ? m_animLoopScaredWater : m_animLoopScared, true);
            // The routine is over here, so the scared loop stays until something else sets an
            // animation or starts the activities again.
            yield break;
        }

        if (IsForcedToIdle())
        {
            view.OnStartIdle();
            yield break;
        }

        while (true)
        {
            if (view.GetCurrentAnimationName() != m_animLoopIdle)
                figure.SetAnimation(0, m_animLoopIdle, true);
            // With the delays 2 and 5, a random 0.5 gives a pause of 3.5 seconds.
            yield return Wait.Seconds(float.Lerp(m_minActivityDelay, m_maxActivityDelay, LookRandom.NextFloat()));
            // Kept before the call below moves the index on, so that the sound is taken from the
            // same place in its list.
            int candidate = m_lastIdleActivity;
            string activity = GetIdleActivityAnimation();
            figure.SetSetupPose();
            var entry = figure.SetAnimation(0, activity, false);
            if (candidate < m_idleActivityAudioEvents.Length)
                PostSound(m_idleActivityAudioEvents[candidate]);
            yield return Wait.Until(() => entry.IsComplete);
        }
    }

    public string GetIdleActivityAnimation()
    {
        string candidate = m_animIdleActivity[m_lastIdleActivity];
        // Goes round in order: with three activities 0, 1, 2, then 0 again. It moves on even when
        // an interaction takes the activity's place.
        m_lastIdleActivity = (m_lastIdleActivity + 1) % m_animIdleActivity.Length;
        if (!m_isCanStartInteraction || m_animInteractions.Length == 0)
            return candidate;
        bool isLeft = IsEnemyToTheLeft();
        bool isRight = IsEnemyToTheRight();
        if (!isLeft && !isRight)
            return candidate;
        if (isLeft && isRight)
            isLeft = LookRandom.Next(2) == 0;
        PostSound(m_audioEventOnInteraction);
        m_interactionDir = isLeft ? Left : Right;
        return m_animInteractions[isLeft ? 0 : 1];
    }

    public bool IsEnemyToTheLeft() => IsTeasable(GetTileObjectToTheLeft());

    public bool IsEnemyToTheRight() => IsTeasable(GetTileObjectToTheRight());

    /// <summary>At the board's edge this is the piece itself.</summary>
    public TileObject? GetTileObjectToTheLeft() => GetTop(Math.Max(m_view!.TileObject!.X - 1, 0), m_view.TileObject.Y);

    /// <summary>
    /// In a grid 9 wide, a piece at X 8 asks for Min(9, 8), its own cell, which IsTeasable turns
    /// down.
    /// </summary>
    public TileObject? GetTileObjectToTheRight() =>
        GetTop(Math.Min(m_view!.TileObject!.X + 1, (LevelManager.Instance?.Grid?.Width ?? 1) - 1), m_view.TileObject.Y);

    public void OnAnimationEvent(TrackEntry entry, FigureEvent raised)
    {
        if (!raised.Name.Equals("pig_interaction_animation_starts_here", StringComparison.OrdinalIgnoreCase))
            return;
        // The neighbour is looked up anew, as the piece beside the character may have changed
        // since the animation was chosen.
        var partner = m_interactionDir switch
        {
            Right => GetTileObjectToTheRight(),
            Left => GetTileObjectToTheLeft(),
            _ => null,
        };
        Stage?.GetTileObjectView(partner)?.OnReactToInteraction(m_interactionDir);
    }

    /// <summary>A fishing lizard near by is about to throw.</summary>
    public bool IsEndageredByFishingLizard()
    {
        var piece = m_view!.TileObject!;
        // Looks at the square of 5 by 5 cells around the piece, so from 2 to 6 for a piece at 4,
        // and leaves out its own cell.
        for (int y = piece.TileY - RangeOfFishing; y <= piece.TileY + RangeOfFishing; y++)
        {
            for (int x = piece.TileX - RangeOfFishing; x <= piece.TileX + RangeOfFishing; x++)
            {
                if (x == piece.TileX && y == piece.TileY)
                    continue;
                var near = GetTop(x, y);
                // A lizard carried by a turtle is not the top piece itself, so the carrier's
                // luggage is looked at in its place.
                if (near is TurtleFlatTileObject carrier)
                    near = carrier.Luggage;
                if (near is FishingLizardTileObject { CurrentFishingStep: ReadyToThrow })
                    return true;
            }
        }

        return false;
    }

    protected override void FillSlots(TileObjectView view)
    {
        view.OnStartActivities = StartActivities;
        view.OnStopActivities = StopActivities;
    }

    protected override void OnDestroyed() => StopActivities();

    private static TileObject? GetTop(int x, int y) => LevelManager.Instance?.Grid?.GetTopTileObject(x, y);

    /// <summary>At the board's edge a piece finds itself, and nobody teases himself.</summary>
    private bool IsTeasable(TileObject? piece) =>
        piece is { Z: 0 } && piece != m_view!.TileObject && TileObject.IsEnemyType(piece.TileObjectType) && piece is not EnemyTileObject { IsStunned: true };
}
