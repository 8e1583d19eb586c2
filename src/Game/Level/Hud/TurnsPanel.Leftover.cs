using System.Collections;
using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>At the end of a won level the moves left become coins, and birds that join the celebration.</summary>
public sealed partial class TurnsPanel
{
    public const float ExtraTurnToBoosterAnimFlyingDuration = 0.6f;
    public const float TurnsToHeroesDelay = 0.3f;

    private const float SecondsPerTurn = 0.15f;

    private bool m_areHeroesStarted;

    /// <summary>Counts the moves left down and hands them to <see cref="LevelManager.ConvertTurnsIntoHeroes"/> on the way.</summary>
    public IEnumerator CoConvertTurnsToCoins()
    {
        float lastLanding = 0;
        int coins = 0;
        World.Bodies.Gravity = BodySpace.EarthGravity;
        StopAllRoutines();
        for (float due = World.Time.Time + SecondsPerTurn; m_internalTurnCount >= 1; due += SecondsPerTurn)
        {
            m_counterAnimation.Play(Forward);
            // Waits by the clock, so that slow frames don't add up over many moves.
            yield return Wait.Seconds(Math.Max(0, due - World.Time.Time));
            if (!m_areHeroesStarted && AddHeroes(isFastForward: false) is > 0 and var heroes)
                lastLanding = World.Time.Time + TurnsToHeroesDelay * (heroes - 1) + ExtraTurnToBoosterAnimFlyingDuration;
            Write(--m_internalTurnCount);
            var coin = m_coinTemplate.Copy();
            // From beside the number, which would be hard to read behind it.
            coin.Transform.Position = Rect.ToWorld(new Vector3(Rect.Max.X, Rect.Max.Y / 2, 0)) with { Z = 0 };
            AudioWrapper.Instance.PostEvent("ui_turncoin_gain", coin);
            SoundSystem.Instance?.SetPitch("ui_turncoin_gain", coins++, coin);
        }

        m_areHeroesStarted = false;
        // The birds have been flying since the first move was counted: only what is left of the last flight needs time.
        yield return Wait.Seconds(Math.Max(0, lastLanding - World.Time.Time));
    }

    /// <summary>The same at once, unless it has been done.</summary>
    public void FastForwardExtraTurnsToHeroes()
    {
        StopAllRoutines();
        if (!m_areHeroesStarted && m_internalTurnCount > 0)
            AddHeroes(isFastForward: true);
        m_internalTurnCount = 0;
        Write(0);
    }

    public int AddHeroes(bool isFastForward)
    {
        m_areHeroesStarted = true;
        var heroes = LevelManager.Instance!.ConvertTurnsIntoHeroes(m_internalTurnCount);
        for (int i = 0; i < heroes.Count; i++)
        {
            heroes[i].IsCollectColorPartyToken = true;
            if (!isFastForward)
                GameHUD.Instance!.StartRoutine(FlyHero(heroes[i], i * TurnsToHeroesDelay));
        }

        return heroes.Count;
    }

    /// <summary>A spark goes from here to the place where the bird appears.</summary>
    private IEnumerator FlyHero(TileObject hero, float delay)
    {
        yield return Wait.Seconds(delay);
        if (!IsAlive || LevelManager.Instance?.m_gridView.GetTileObjectView(hero) is not { IsAlive: true } view)
            yield break;
        var spark = m_turnToHeroTemplate.Copy();
        var start = spark.Transform.Position = Transform.Position with { Z = 0 };
        HudEffect.Play("turn_trail", start).Followed = spark;
        float side = (LookRandom.NextFloat() - 0.5f) * m_curveStrength;
        Vector3[] path =
        [
            start, new Vector3(side, Math.Abs(side * 0.75f), 0), new Vector3(0, Math.Abs(side), 0), view.Transform.Position with { Z = 0 },
        ];
        yield return spark.MovePath(path, ExtraTurnToBoosterAnimFlyingDuration).SetEase(Ease.InOutSine);
        HudEffect.Play("goal_reached", spark.Transform.Position);
        spark.Remove();
    }
}
