using System.Collections;
using System.Numerics;
using Plumora.Board;
using Plumora.Engine;
using Plumora.Game.Framework;

namespace Plumora.Game.Level;

/// <summary>The moves left. At the end of a won level they become birds that join the celebration.</summary>
public sealed class TurnsPanel : Component
{
    public const float ExtraTurnToBoosterAnimFlyingDuration = 0.6f;
    public const float TurnsToHeroesDelay = 0.3f;

    private const int LastTurns = 5;
    private const float SecondsPerTurn = 0.15f;
    private const float CurveStrength = 7;

    private static readonly Color s_last = Color.FromHex("E8413B");

    private int m_turns;
    private bool m_areHeroesStarted;

    public SceneObject? m_extraMovesFlyTarget;

    public Label Counter { get; set; } = null!;

    private static int TurnsLeft => Math.Max(0, LevelManager.Instance?.TurnsLeft ?? 0);

    /// <summary>Moves from the board have arrived here.</summary>
    public void AddMoves(int amount)
    {
        // The rules have had them since the turn was computed, and a resting level already shows what the rules say.
        Show(LevelManager.Instance is { IsPlayerMoveState: true } ? TurnsLeft : m_turns + amount);
        Swell(1.35f);
        EventManager.SendSimpleEvent(Events.ShowPauseButton);
        EventManager.SendSimpleEvent(Events.RefreshPauseButton);
    }

    /// <summary>Counts the moves left down and hands them to <see cref="LevelManager.ConvertTurnsIntoHeroes"/> on the way.</summary>
    public IEnumerator CoConvertTurnsToCoins()
    {
        float lastLanding = 0;
        for (float due = World.Time.Time + SecondsPerTurn; m_turns >= 1; due += SecondsPerTurn)
        {
            // Waits by the clock, so that slow frames don't add up over many moves.
            yield return Wait.Seconds(Math.Max(0, due - World.Time.Time));
            if (!m_areHeroesStarted && AddHeroes(isFastForward: false) is > 0 and var heroes)
                lastLanding = World.Time.Time + TurnsToHeroesDelay * (heroes - 1) + ExtraTurnToBoosterAnimFlyingDuration;
            Show(m_turns - 1);
            Swell(1.2f);
            AudioWrapper.Instance.PostEvent("ui_turncoin_gain");
            HudEffect.Play("turn_spent", Transform.Position);
        }

        // The birds have been flying since the first move was counted: only what is left of the last flight needs time.
        yield return Wait.Seconds(Math.Max(0, lastLanding - World.Time.Time));
    }

    /// <summary>The same at once, unless it has been done.</summary>
    public void FastForwardExtraTurnsToHeroes()
    {
        if (!m_areHeroesStarted)
            AddHeroes(isFastForward: true);
        Show(0);
    }

    /// <summary>Takes over what the rules say.</summary>
    public void ForceSyncTurnsCount() => Show(TurnsLeft);

    protected override void OnCreate()
    {
        EventManager.ConnectFor(this, Events.LevelStarted, Restart);
        EventManager.ConnectFor(this, Events.LevelRestarted, Restart);
        EventManager.ConnectFor(this, Events.GridInputMoveApplied, () => Change(m_turns - 1));
        EventManager.ConnectFor(this, Events.ExtraTurnsPurchased, () => Change(TurnsLeft));
    }

    /// <summary>The rules book a move only at the end of its turn, so their count holds while the player thinks.</summary>
    protected override void Tick()
    {
        if (LevelManager.Instance is { IsPlayerMoveState: true, m_gridView.IsIdle: true } && m_turns != TurnsLeft)
            Change(TurnsLeft);
    }

    private void Restart()
    {
        m_areHeroesStarted = false;
        Show(TurnsLeft);
    }

    private void Change(int turns)
    {
        Show(Math.Max(0, turns));
        Swell(m_turns <= LastTurns ? 1.35f : 1.14f);
    }

    private void Show(int turns)
    {
        m_turns = turns;
        Counter.Text = turns.ToString();
        Counter.OutlineColor = turns <= LastTurns && !m_areHeroesStarted ? s_last : Kit.Brown;
    }

    private void Swell(float scale) => Counter.Object.GetOrAdd<Swelling>().Start(scale);

    private int AddHeroes(bool isFastForward)
    {
        m_areHeroesStarted = true;
        var heroes = LevelManager.Instance!.ConvertTurnsIntoHeroes(m_turns);
        for (int i = 0; i < heroes.Count && !isFastForward; i++)
            GameHUD.Instance!.StartRoutine(FlyHero(heroes[i], i * TurnsToHeroesDelay));
        return heroes.Count;
    }

    /// <summary>A spark goes from here to the place where the bird appears.</summary>
    private IEnumerator FlyHero(TileObject hero, float delay)
    {
        yield return Wait.Seconds(delay);
        if (LevelManager.Instance?.m_gridView.GetTileObjectView(hero) is not { IsAlive: true } view)
            yield break;
        var spark = new SceneObject("Spark");
        spark.Add(new DrawLayer { Layer = "Interface", Order = 9 });
        spark.Add(new Picture { Sprite = Pictures.Get("effects/energy_ball"), Color = Color.FromHex("FFE27A") });
        var start = spark.Transform.Position = Transform.Position with { Z = 0 };
        HudEffect.Play("turn_trail", start).Followed = spark;
        float side = (LookRandom.NextFloat() - 0.5f) * CurveStrength;
        Vector3[] path =
        [
            start, new Vector3(side, Math.Abs(side * 0.75f), 0), new Vector3(0, Math.Abs(side), 0), view.Transform.Position with { Z = 0 },
        ];
        yield return spark.MovePath(path, ExtraTurnToBoosterAnimFlyingDuration).SetEase(Ease.InOutSine);
        HudEffect.Play("goal_reached", spark.Transform.Position);
        spark.Remove();
    }
}
