using System.Collections;
using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;
using Plumora.Game.Level;

namespace Plumora.Game.BoardView;

/// <summary>How a piece comes onto the board: in its place, or dropped in as a booster.</summary>
public class AppearControllerBase : PieceController
{
    private const float HeightOfDrop = 17;
    private const float RestAfterLanding = 0.5f;
    private const float StreakInterval = 1;

    private bool m_isDropping;

    public string m_animAppear = "";
    public string m_animDropIn = "";
    public string m_animCascading = "";
    public string m_animSettle = "";
    public string m_animSettleWater = "";
    public List<string> m_appearAudioEvents = [];
    public List<string> m_dropInAudioEvents = [];
    public List<string> m_landingAudioEvents = [];
    public float m_dropTime = 0.7f;

    public virtual void OnAppear()
    {
        var piece = m_view!.TileObject!;
        if (piece is HeroTileObject hero)
        {
            if (hero.IsLaunched)
                return;
            switch (hero.Creator)
            {
                case TileObject.Creators.PreGameBooster:
                    DropInPregameBooster();
                    return;
                case TileObject.Creators.Streak:
                    DropInStreakBooster();
                    return;
                case TileObject.Creators.LevelEndExtraBooster:
                    DropLevelEndBooster();
                    return;
            }
        }

        PostSounds(m_appearAudioEvents);
        PlayThenIdle(m_view.IsInWater ? m_animSettleWater : m_animAppear);
    }

    /// <summary>Chosen before the level: falls from above the screen once the goals have been shown.</summary>
    public void DropInPregameBooster()
    {
        var waits = World.Slot<Waits>();
        DropFromSky(Stage!.m_preGameBoostersDropDelay, waits.Appear);
        waits.Appear += waits.AppearDelta;
    }

    public void DropInPregameStreakBooster()
    {
        var waits = World.Slot<Waits>();
        DropFromSky(0, waits.Streak);
        waits.Streak += StreakInterval;
    }

    public void DropInStreakBooster()
    {
        Object.SetActive(false);
        Object.Delay(Stage!.m_StreakBoosterDropDelay + World.Slot<Waits>().Streak, () =>
        {
            ArriveInFlash();
            PlayThenIdle(m_animAppear);
        });
    }

    /// <summary>Made of a move that was left: shows when the move's flight ends.</summary>
    public void DropLevelEndBooster()
    {
        var view = m_view!;
        var waits = World.Slot<Waits>();
        view.Object.SetActive(false);
        if (waits.ExtraTurn == 0)
            waits.ExtraTurn = TurnsPanel.ExtraTurnToBoosterAnimFlyingDuration;
        if (WinningSequence.IsFastForwarding)
            waits.ExtraTurn = 0;
        view.Object.Delay(waits.ExtraTurn, () =>
        {
            view.Object.SetActive(true);
            PostSounds(m_landingAudioEvents);
            PlayThenIdle(m_animAppear);
            if (view.TileObject!.IsCollectColorPartyToken)
                Get<CollectColorPartyTokenController>()?.ShowTokenCollectedAnim();
        });
        waits.ExtraTurn += TurnsPanel.TurnsToHeroesDelay;
    }

    protected override void FillSlots(TileObjectView view) => view.OnAppear = OnAppear;

    protected void ArriveInFlash()
    {
        Object.SetActive(true);
        if (Stage?.StreakBoosterToSpawn?.Copy(Object) is { } flash)
        {
            flash.Transform.LocalPosition = Vector3.Zero;
            flash.SetActive(true);
        }

        PostSounds(m_landingAudioEvents);
    }

    protected override void OnDestroyed()
    {
        EndDrop();
        World.Slot<Waits>().Reset();
    }

    private void DropFromSky(float longestWaitForGoals, float delay)
    {
        var view = m_view!;
        var stage = Stage!;
        stage.DroppingPreGameBoosters++;
        m_isDropping = view.IsFallingIn = true;
        var place = view.Transform.LocalPosition;
        view.Transform.LocalPosition = place with { Y = HeightOfDrop };
        StartRoutine(FallWhenDue());

        IEnumerator FallWhenDue()
        {
            float latest = World.Time.Time + longestWaitForGoals;
            while (!stage.HasShownGoals && World.Time.Time < latest)
                yield return null;
            yield return Wait.Seconds(delay);
            Animation?.PlayAnimation(m_animCascading, true);
            view.Object.MoveLocal(place, m_dropTime).SetEase(Ease.InCubic).OnComplete(Land);
        }

        void Land()
        {
            view.IsFallingIn = false;
            PostSounds(m_landingAudioEvents);
            PlayThenIdle(m_animSettle);
            if (LevelManager.Instance == null)
                return;
            stage.Shockwave(new IntVec2(view.TileObject!.X, view.TileObject.Y), 2, 0.5f);
            view.Object.Delay(RestAfterLanding, EndDrop);
        }
    }

    /// <summary>A booster that is taken off the board on its way, as by a restart, must not hold the input back for ever.</summary>
    private void EndDrop()
    {
        if (m_isDropping && Stage is { } stage)
            stage.DroppingPreGameBoosters--;
        m_isDropping = false;
    }

    /// <summary>Heroes that come together follow each other; all begin anew when one has gone.</summary>
    private sealed class Waits
    {
        public float Appear;
        public float AppearDelta = 0.3f;
        public float ExtraTurn;
        public float Streak;

        public void Reset() => Appear = ExtraTurn = Streak = 0;
    }
}
