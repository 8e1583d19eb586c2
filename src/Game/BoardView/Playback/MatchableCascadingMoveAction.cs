using System.Collections;
using System.Numerics;
using Plumora.Engine;

namespace Plumora.Game.BoardView;

/// <summary>The fall of a matchable piece: it winds up, drops, and lands with a bump whose note tells how deep it lies.</summary>
public sealed class MatchableCascadingMoveAction : BaseCascadingAction
{
    private const string AnticipationClip = "Falling_anticipation";
    private const string LandingSound = "item_cascade";
    private const float LongestExtraWait = 0.1f;
    private const float LongestSettling = 1.5f;

    private bool m_isFalling;

    public MatchableCascadingMoveAction(TileObjectView? view, GridViewEventInfo viewEvent)
        : base(view, viewEvent) => Piece.OnAnticipationFinished = Fall;

    public bool IsFirstStepOfPathDiagonal => Path[0].x != Path[1].x;

    public float AnticipationDuration
    {
        get
        {
            var shared = Piece.World.Slot<SharedDuration>();
            if (shared.Seconds >= 0)
                return shared.Seconds;
            foreach (var clip in Piece.Animator?.Clips ?? [])
            {
                if (clip.Name == AnticipationClip)
                    return shared.Seconds = clip.Length;
            }

            Log.Error("MatchableCascadingAction :: can't find Falling_anticipation duration");
            return 0;
        }
    }

    protected override void OnStart()
    {
        AfterFallBefore(Begin);
        ScaleInFromSpawner();
        TellSpawner();
    }

    protected override IEnumerator MoveVertically(Vector3 from, Vector3 to, bool moveViaPortal) => Move(from, to, moveViaPortal);

    protected override IEnumerator MoveDiagonally(Vector3 from, Vector3 to, bool moveViaPortal)
    {
        Piece.StartBounceDiagonal();
        yield return null;
        yield return Move(from, to, moveViaPortal);
    }

    protected override IEnumerator HandleVerticalContact()
    {
        MakeSoundOnContact();
        Piece.StartContact();
        yield return null;
    }

    protected override void OnFallingDownCompleted()
    {
        Piece.ForceOpaque();
        Piece.StartRoutine(WaitForIdle());
        UpdateViewPosition();
    }

    private void Begin()
    {
        if (IsFirstTileOutOfGrid || IsFirstTileFromSpawnerTile)
        {
            Piece.StartRoutine(FallingDownFromSky());
            return;
        }

        Piece.OnAnticipationFinished = Fall;
        if (IsFirstStepOfPathDiagonal)
            Piece.StartAnticipationDiagonal();
        else
            Piece.StartAnticipation();

        // Another clip may have cut the wind-up short, and then nobody tells its end.
        Piece.Object.Delay(AnticipationDuration + LongestExtraWait, Fall);
    }

    private void Fall()
    {
        if (m_isFalling)
            return;
        m_isFalling = true;
        Piece.StartRoutine(FallingDown());
    }

    private IEnumerator FallingDownFromSky()
    {
        m_isFalling = true;
        yield return Wait.Seconds(AnticipationDuration);
        ComeIn();
        Piece.StartFallingDown();
        yield return FallingDown();
    }

    private IEnumerator WaitForIdle()
    {
        float start = Piece.World.Time.Time;
        while (Piece.Animator is { Data: not null } animator && !IsAtRest(animator.GetState())
            && Piece.World.Time.Time - start < LongestSettling)
        {
            yield return null;
        }

        m_isAnimationCompleted = true;
    }

    /// <summary>A piece over a vortex or with a hint goes on moving, but it has landed.</summary>
    private static bool IsAtRest(string state) => state is "Idle" or "Shaking" or "InVortex" or "LeavingVortex" or "InVortexEnd";

    private void MakeSoundOnContact()
    {
        int lowest = int.MaxValue;
        foreach (var cell in Path)
            lowest = Math.Min(lowest, cell.y);
        PostSound(LandingSound, Piece.Object);
        SoundSystem.Instance?.SetPitch(LandingSound, lowest, Piece.Object);
    }

    private sealed class SharedDuration
    {
        public float Seconds = -1;
    }
}
